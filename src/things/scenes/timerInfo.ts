import { toNumber, toNumbers } from '../../core/util/outside'
import { DATE_TIME_INFO_TYPE, DateTimeInfo } from '../timers/DateTimeInfo'
import { shiftWeekly } from '../timers/weekly'
import type { Params } from '../templates/template'

const { DATE_TIME_INFO_TYPE_SPECIFY_DATE: onDate, DATE_TIME_INFO_TYPE_DAY_OF_WEEK: weekly } = DATE_TIME_INFO_TYPE
/** The cloud's word for the type `onDate`. */
const dateOnServer = 'date'

/** Hours east of UTC; half hours give fractions. */
export const getPhoneZone = (): number => (0 - new Date().getTimezoneOffset()) / 60

interface TimeOfWeek {
  hour: number
  minute: number
  /** 1 is Sunday. */
  days: readonly number[]
}
/** Turns a time of another zone, or from before the clocks were changed, into the same moment by this phone's clock. */
export function toPhoneTime({ hour, minute, days }: TimeOfWeek, zone: number): TimeOfWeek {
  const minutes = (getPhoneZone() - zone) * 60
  if (!minutes) return { hour, minute, days }
  const { weeks, ...time } = shiftWeekly({ hour, minute, weeks: days.map((day) => Number(day) - 1) }, minutes)
  return { ...time, days: weeks.map((week) => week + 1) }
}

/** Turns the time at which a scene starts into the record that the cloud keeps. */
export function writeTimerInfo({ type, oneShotTimestamp, specifyDateTimestamp, dayOfWeek }: DateTimeInfo): Params {
  if (type === onDate) return { type: dateOnServer, timestamp: specifyDateTimestamp }
  if (type !== weekly) return { type, timestamp: oneShotTimestamp }
  const { days, hour, minute, zone } = dayOfWeek
  return { type, days: [...days], hour, minute, zone }
}

/** Whether the record names a time that can be read. */
export const hasMoment = (timerInfo?: Params): timerInfo is Params =>
  timerInfo?.['type'] === weekly || !Number.isNaN(new Date(toNumber(timerInfo?.['timestamp'], NaN)).getTime())

/** Reads the cloud's record of the time at which a scene starts, and turns it to this phone's clock. */
export function readTimerInfo(timerInfo: Params): DateTimeInfo {
  const info = new DateTimeInfo()
  const phoneZone = getPhoneZone()
  const { type, timestamp, days, hour, minute, zone } = timerInfo
  if (type === weekly) {
    const own = { days: toNumbers(days), hour: toNumber(hour), minute: toNumber(minute) }
    const time = toPhoneTime(own, toNumber(zone, phoneZone))
    info.setDayOfWeekTimeInfo({ ...time, days: [...time.days], zone: phoneZone })
  } else {
    info.type = type === dateOnServer ? onDate : type
    // pickers read the time of day from the first, and the date from the second
    info.oneShotTimestamp = info.specifyDateTimestamp = toNumber(timestamp)
  }
  return info
}
