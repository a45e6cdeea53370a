import dayjs from 'dayjs'
import { now } from '../../core/util/now'
import { DATE_TIME_INFO_TYPE, type TimeInfo } from '../../ui/pickers/timeInfo'

export { DATE_TIME_INFO_TYPE }
type Kind = (typeof DATE_TIME_INFO_TYPE)[keyof typeof DATE_TIME_INFO_TYPE]
type DayOfWeek = TimeInfo['dayOfWeek'] & {
  /** Hours from UTC. Scenes count them east of it, the timers' repeat preset west. */
  zone: number
}

const { DATE_TIME_INFO_TYPE_ONCE, DATE_TIME_INFO_TYPE_DAY_OF_WEEK } = DATE_TIME_INFO_TYPE
const formats = { HH: 'HH', MM: 'mm', ss: 'ss', 'HH:MM': 'HH:mm', 'MM:ss': 'mm:ss', 'HH:MM:ss': 'HH:mm:ss' } as const

/** A time as all time pickers use it: a moment, a date, or a time on days of the week. */
export class DateTimeInfo implements TimeInfo {
  type: Kind = DATE_TIME_INFO_TYPE_ONCE
  /** The moment, if this is one. */
  oneShotTimestamp = now()
  /** The date, if this is a time on one date. */
  specifyDateTimestamp = now()
  dayOfWeek: DayOfWeek = { days: [], hour: 0, minute: 0, second: 0, zone: 0 }

  setDayOfWeekTimeInfo(dayOfWeek: DayOfWeek): void {
    this.type = DATE_TIME_INFO_TYPE_DAY_OF_WEEK
    this.dayOfWeek = { second: 0, ...dayOfWeek }
  }

  getTimeString(format: keyof typeof formats): string {
    const { hour, minute, second = 0 } = this.dayOfWeek
    const isWeekly = this.type === DATE_TIME_INFO_TYPE_DAY_OF_WEEK
    const time = isWeekly ? dayjs(new Date(2024, 0, 1, hour, minute, second)) : dayjs(this.oneShotTimestamp)
    return time.format(formats[format])
  }
}
