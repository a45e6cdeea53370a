import dayjs from 'dayjs'
import { nextFullHour } from '../../../core/util/now'
import { DATE_TIME_INFO_TYPE, DateTimeInfo } from '../../../things/timers/DateTimeInfo'
import { nextMoment } from '../../../ui/pickers/timeInfo'

export const {
  DATE_TIME_INFO_TYPE_ONCE: once,
  DATE_TIME_INFO_TYPE_SPECIFY_DATE: onDate,
  DATE_TIME_INFO_TYPE_DAY_OF_WEEK: weekly,
} = DATE_TIME_INFO_TYPE

/** The user's choices for a time. The exact moment is computed when they are saved. */
export interface TimeChoice {
  kind: DateTimeInfo['type']
  /** "HH:MM" */
  time: string
  days: readonly number[]
  /** "YYYY-MM-DD", or nothing. */
  date: string
}

const dateFormat = 'YYYY-MM-DD'

const getFirstTime = () => Object.assign(new DateTimeInfo(), { oneShotTimestamp: nextFullHour() })

export function readTimeChoice(info = getFirstTime()): TimeChoice {
  const { type: kind, specifyDateTimestamp, dayOfWeek } = info
  const date = kind === onDate ? dayjs(specifyDateTimestamp).format(dateFormat) : ''
  return { kind, time: info.getTimeString('HH:MM'), days: dayOfWeek.days, date }
}

const readTime = (text: string): [hour: number, minute: number] => {
  const [hour = 0, minute = 0] = text.split(':').map(Number)
  return [hour, minute]
}
/** The first moment that fits the choice. Uses the calendar, as some days have 23 or 25 hours. */
export function getMoment({ kind, time, date }: TimeChoice): number {
  const [hour, minute] = readTime(time)
  return kind === onDate ? dayjs(date).hour(hour).minute(minute).valueOf() : nextMoment([hour, minute, 0])
}

export function createTimeInfo(choice: TimeChoice): DateTimeInfo {
  const [hour, minute] = readTime(choice.time)
  const info = new DateTimeInfo()
  info.type = choice.kind
  info.oneShotTimestamp = info.specifyDateTimestamp = getMoment(choice)
  Object.assign(info.dayOfWeek, { days: choice.kind === weekly ? [...choice.days] : [], hour, minute })
  return info
}
