import { twoDigits } from '../../core/util/digits'
import { TIMER_TYPE } from '../../ui/pickers/timeInfo'
import { DateTimeInfo } from './DateTimeInfo'

// Lengths of time are in seconds. The time wheels need a time of day: they get one of a day on which no clock changes.

const hour = 3600
const minute = 60
const split = (seconds: number) => ({
  hour: Math.floor(seconds / hour),
  minute: Math.floor((seconds % hour) / minute),
  second: seconds % minute,
})

/** Turns a length into a time for the time wheels. */
export function createSpanInfo(seconds: number): DateTimeInfo {
  const info = new DateTimeInfo()
  const time = split(seconds)
  info.oneShotTimestamp = new Date(2024, 0, 1, time.hour, time.minute, time.second).getTime()
  Object.assign(info.dayOfWeek, time)
  return info
}
/** The length in seconds that the time wheels show. */
export const readSpan = ({ dayOfWeek }: Pick<DateTimeInfo, 'dayOfWeek'>): number =>
  dayOfWeek.hour * hour + dayOfWeek.minute * minute + (dayOfWeek.second ?? 0)

/** Params for a screen with time wheels that begin with this length. */
export function getSpanParams(seconds: number, withSeconds = false) {
  const { hour: hours, ...rest } = split(seconds)
  const parts = [hours, rest.minute, ...(withSeconds ? [rest.second] : [])]
  return {
    defaultTimeObj: createSpanInfo(seconds),
    navigateValue: parts.map(twoDigits).join(':'),
    hourSum: Math.max(24, hours + 1),
    timerType: withSeconds ? TIMER_TYPE.HMS : TIMER_TYPE.HM,
    hiddenRepeat: true,
  }
}
