import { writeClock } from '../../core/util/words'
import { SceneEffectiveDateTime } from '../scenes/SceneEffectiveDateTime'
import { getOffset, shiftWeekly } from './weekly'

/** A time of the week as devices and the cloud keep it. */
export interface EffectiveTime {
  /** "any" is all day. */
  spanType: string
  /** 0 is Sunday. */
  days: readonly number[]
  /** "HH:mm" */
  from: string
  to: string
}
const everyDay = [0, 1, 2, 3, 4, 5, 6]
const isEveryDay = ({ days }: EffectiveTime): boolean => !days.length || days.length === everyDay.length

/** Hours and minutes of "HH:mm"; midnight for anything else. */
export function serializeTime(text = ''): [hour: number, minute: number] {
  const [, hour = 0, minute = 0] = /^(\d{1,2}):(\d{2})/.exec(text) ?? []
  return [Number(hour), Number(minute)]
}

/** Up to the last minute of the day: a device may take a span that ends when it begins for none. */
const wholeDay = { from: '00:00', to: '23:59' }
const isWholeDay = ({ from, to }: EffectiveTime): boolean => from === wholeDay.from && to === wholeDay.to

/** Moves a time by minutes, and its days with it. */
function moveByMinutes(time: EffectiveTime, minutes: number): EffectiveTime {
  const [hour, minute] = serializeTime(time.from)
  const [endHour, endMinute] = serializeTime(time.to)
  const start = shiftWeekly({ hour, minute, weeks: [...time.days] }, minutes)
  const end = shiftWeekly({ hour: endHour, minute: endMinute, weeks: [] }, minutes)
  return {
    ...time,
    days: start.weeks,
    from: writeClock(start.hour, start.minute),
    to: writeClock(end.hour, end.minute),
  }
}
/** Turns a time that was written by another clock, so many minutes behind the phone's, into the phone's time. */
export function readByClock(time: EffectiveTime, minutes: number): EffectiveTime {
  if (time.spanType === 'any') {
    if (!minutes || isEveryDay(time)) return time
    return moveByMinutes({ ...time, spanType: 'range', from: '00:00', to: '00:00' }, minutes) // whole days there begin and end at another hour here
  }
  const local = moveByMinutes(time, minutes)
  return isWholeDay(local) ? { ...local, spanType: 'any' } : local
}
/** Turns the phone's time into that of the other clock. There a whole day here is a span over two days. */
export function writeByClock(time: EffectiveTime, minutes: number): EffectiveTime {
  if (time.spanType !== 'any') return moveByMinutes(time, -minutes)
  if (!minutes || isEveryDay(time)) return time
  return moveByMinutes({ ...time, spanType: 'range', ...wholeDay }, -minutes)
}

/**
 * By how many minutes the phone's clock is ahead of UTC, which some devices use for all times. `isLocal`: the given time is
 * already the phone's.
 */
function getMinutesAheadOfUTC({ from, days }: EffectiveTime, isLocal: boolean): number {
  const [hour, minute] = serializeTime(from)
  return -getOffset({ hour, minute, weeks: [...days] }, isLocal)
}
/** Converts a time that a device keeps in UTC into the phone's time zone. */
export const toLocalTime = (time: EffectiveTime): EffectiveTime => readByClock(time, getMinutesAheadOfUTC(time, false))
/** Reverses `toLocalTime`. */
export const toUTCTime = (time: EffectiveTime): EffectiveTime => writeByClock(time, getMinutesAheadOfUTC(time, true))

/** Converts a time for editors, which count days from 1. */
export function toWindow({ spanType, days, from, to }: EffectiveTime): SceneEffectiveDateTime {
  const [startHour, startMin] = serializeTime(from)
  const [endHour, endMin] = serializeTime(to)
  return new SceneEffectiveDateTime({
    type: spanType === 'any' ? 'any' : 'range',
    startTime: { startHour, startMin },
    stopTime: { endHour, endMin },
    weeks: (days.length ? days : everyDay).map((day) => day + 1),
  })
}
/** Reverses `toWindow`. */
export const fromWindow = ({ type, weeks, startTime, stopTime }: SceneEffectiveDateTime): EffectiveTime => ({
  spanType: type,
  days: weeks.map((day) => day - 1),
  from: writeClock(startTime.startHour, startTime.startMin),
  to: writeClock(stopTime.endHour, stopTime.endMin),
})

const day = 24 * 60
/** The minutes of the week that the time covers. A span may end in the next week. */
function getSpans({ spanType, days, from, to }: EffectiveTime): [start: number, end: number][] {
  const minutesOf = (text: string) => serializeTime(text)[0] * 60 + serializeTime(text)[1]
  const start = spanType === 'any' ? 0 : minutesOf(from)
  const end = spanType === 'any' ? day : minutesOf(to)
  return days.map((one) => [one * day + start, one * day + (end > start ? end : end + day)])
}
/** Whether two times have a minute in common, past midnight and past the week's end too. */
export function overlap(one: EffectiveTime, other: EffectiveTime): boolean {
  const others = getSpans(other)
  return getSpans(one).some(([start, end]) =>
    others.some(([from, to]) => [-7 * day, 0, 7 * day].some((weeks) => start < to + weeks && from + weeks < end)),
  )
}
