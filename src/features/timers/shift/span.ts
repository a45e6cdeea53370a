import dayjs from 'dayjs'
import { now } from '../../../core/util/now'
import { shiftWeekly } from '../../../things/timers/weekly'

/** By how much times are shifted, and in which direction. */
export interface Span {
  /** True for later, false for earlier. */
  targetAddOrSub: boolean
  targetH: number
  targetM: number
}
interface TimeOfDay {
  minute: number
  hour: number
  /** 1 is Sunday, 7 is Saturday. */
  days: number[]
}

const getMinutes = ({ targetAddOrSub, targetH, targetM }: Span): number =>
  (targetAddOrSub ? 1 : -1) * (60 * targetH + targetM)

/** Shifts a time of day. If that crosses midnight, the weekdays are shifted, too. */
export function _changeTime(minute: number, hour: number, days: readonly (number | string)[], span: Span): TimeOfDay {
  const { weeks, ...time } = shiftWeekly({ hour, minute, weeks: days.map((one) => Number(one) - 1) }, getMinutes(span))
  return { ...time, days: weeks.map((week) => week + 1) }
}

/** Shifts a single moment. If it would be in the past, it gets the next possible day. */
export function moveMoment(time: number, span: Span): number {
  let moved = dayjs(time).add(getMinutes(span), 'minute')
  while (!moved.isAfter(now())) moved = moved.add(Math.max(dayjs(now()).diff(moved, 'day'), 1), 'day')
  return moved.valueOf()
}
/** Shifts the start of a cycle, which may be in the past. */
export const moveStart = (time: Date, span: Span): Date => dayjs(time).add(getMinutes(span), 'minute').toDate()
