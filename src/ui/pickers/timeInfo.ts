import dayjs from 'dayjs'
import { twoDigits } from '../../core/util/digits'
import { now } from '../../core/util/now'

/** The columns of a time wheel. */
export const TIMER_TYPE = {
  H: 'h',
  M: 'm',
  S: 's',
  HM: 'hm',
  MS: 'ms',
  HMS: 'hms',
  /** Hours and minutes, like `HM`. No page uses it. */
  SCENE_RANGE: 'sceneRange',
} as const
export type TimerType = (typeof TIMER_TYPE)[keyof typeof TIMER_TYPE]

/** What a picked time means: one moment, a time on one date, or a time on days of the week. */
export const DATE_TIME_INFO_TYPE = {
  DATE_TIME_INFO_TYPE_ONCE: 'oneShot',
  DATE_TIME_INFO_TYPE_SPECIFY_DATE: 'specifyDate',
  DATE_TIME_INFO_TYPE_DAY_OF_WEEK: 'dayOfWeek',
} as const
const { DATE_TIME_INFO_TYPE_ONCE: once, DATE_TIME_INFO_TYPE_DAY_OF_WEEK: weekly } = DATE_TIME_INFO_TYPE

/** The part of a date-time record that the pickers read and write. */
export interface TimeInfo {
  type?: string
  /** The moment. For durations only its time of day counts. */
  oneShotTimestamp?: number
  dayOfWeek: {
    /** 1 is Sunday, 7 is Saturday. */
    days: number[]
    hour: number
    minute: number
    second?: number
  }
}

export const emptyTimeInfo = (): TimeInfo => ({
  type: once,
  oneShotTimestamp: now(),
  dayOfWeek: { days: [], hour: 0, minute: 0, second: 0 },
})

type Time = readonly [hour: number, minute: number, second: number]

/** Which columns a time wheel of this type has. */
export const columnsOf = (type: TimerType = TIMER_TYPE.HM) => {
  const columns = type === TIMER_TYPE.SCENE_RANGE ? TIMER_TYPE.HM : type
  return { haveHour: columns.includes('h'), haveMin: columns.includes('m'), haveSec: columns.includes('s') }
}

/** The time of day in a record. */
const timeOf = ({ type, oneShotTimestamp, dayOfWeek }: TimeInfo): Time => {
  if (type === weekly) return [dayOfWeek.hour, dayOfWeek.minute, dayOfWeek.second ?? 0]
  const at = dayjs(oneShotTimestamp)
  return [at.hour(), at.minute(), at.second()]
}

/** The columns and steps of the wheels that show a time. */
interface Wheels {
  timerType?: TimerType
  minuteStep?: number
  secondStep?: number
  hourSum?: number
}

const roundDown = (value: number, step = 1) => value - (value % step)

/** The time as text for the wheels, rounded to their steps and within their hours. */
export function timeText(info: TimeInfo, { timerType, minuteStep, secondStep, hourSum = 24 }: Wheels = {}): string {
  const { haveHour, haveMin, haveSec } = columnsOf(timerType)
  const [hour, minute, second] = timeOf(info)
  const parts = [
    haveHour && Math.min(hour, hourSum - 1),
    haveMin && roundDown(minute, minuteStep),
    haveSec && roundDown(second, secondStep),
  ]
  return parts
    .filter((part) => part !== false)
    .map(twoDigits)
    .join(':')
}

/** The next moment with this time of day: on the planned `day` if it is still to come there, else today or tomorrow. */
export function nextMoment([hour, minute, second]: Time, day = now()): number {
  const moveTo = (date: number) => dayjs(date).hour(hour).minute(minute).second(second).millisecond(0)
  const planned = moveTo(day)
  if (!planned.isBefore(now())) return planned.valueOf()
  const today = moveTo(now())
  return (today.isBefore(now()) ? today.add(1, 'day') : today).valueOf()
}

/** Writes the time of the wheels into the record. If the record has this time already, its moment stays the same. */
export function setInfoTime(info: TimeInfo, text: string, timerType?: TimerType, day?: number): void {
  const { haveHour, haveMin, haveSec } = columnsOf(timerType)
  const parts = text.split(':').map(Number)
  const readColumn = (isShown: boolean) => (isShown ? (parts.shift() ?? 0) : 0)
  const time: Time = [readColumn(haveHour), readColumn(haveMin), readColumn(haveSec)]
  if (info.type === weekly || timeText(info, { timerType }) !== text) info.oneShotTimestamp = nextMoment(time, day)
  const [hour, minute, second] = time
  Object.assign(info.dayOfWeek, { hour, minute, second })
}

/** Repeats the time on these days, or plans it once when there are none. */
export function setInfoDays(info: TimeInfo, days: readonly number[], day?: number): void {
  const time = timeOf(info)
  const [hour, minute, second] = time
  if (!days.length) info.oneShotTimestamp = nextMoment(time, day)
  info.type = days.length ? weekly : once
  Object.assign(info.dayOfWeek, { days: [...days], hour, minute, second })
}
