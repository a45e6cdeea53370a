import { DATE_TIME_INFO_TYPE, DateTimeInfo } from '../timers/DateTimeInfo'
import type { Params } from '../templates/template'

const { DATE_TIME_INFO_TYPE_SPECIFY_DATE: onDate, DATE_TIME_INFO_TYPE_DAY_OF_WEEK: weekly } = DATE_TIME_INFO_TYPE
const dateOnServer = 'date'

/** Hours east of UTC; half hours give fractions. */
export const getPhoneZone = (): number => -new Date().getTimezoneOffset() / 60

/** The time of a trigger as the cloud keeps it. */
export function writeTimerInfo({ type, oneShotTimestamp, specifyDateTimestamp, dayOfWeek }: DateTimeInfo): Params {
  if (type === onDate) return { type: dateOnServer, timestamp: specifyDateTimestamp }
  if (type !== weekly) return { type, timestamp: oneShotTimestamp }
  const { days, hour, minute, zone } = dayOfWeek
  return { type, days: [...days], hour, minute, zone }
}

export function readTimerInfo(timerInfo: Params): DateTimeInfo {
  const info = new DateTimeInfo()
  const { type, timestamp, days = [], hour = 0, minute = 0, zone = getPhoneZone() } = timerInfo
  if (type === weekly) info.setDayOfWeekTimeInfo({ days: [...days], hour, minute, zone })
  else {
    info.type = type === dateOnServer ? onDate : type
    // The wheels take the time of day from the first, the date comes from the second.
    info.oneShotTimestamp = info.specifyDateTimestamp = timestamp
  }
  return info
}
