import dayjs from 'dayjs'
import { now } from '../../../core/util/now'
import { shift } from '../../../things/timers/weekly'

/** By how much times move, and which way. */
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

/** Moves a time of day. Where it crosses midnight the weekdays move along. */
export function _changeTime(minute: number, hour: number, days: readonly (number | string)[], span: Span): TimeOfDay {
  const { weeks, ...time } = shift({ hour, minute, weeks: days.map((one) => Number(one) - 1) }, getMinutes(span))
  return { ...time, days: weeks.map((week) => week + 1) }
}

/** Moves a single moment. If it would lie in the past, it gets the next possible day. */
export function moveMoment(time: number, span: Span): number {
  let moved = dayjs(time).add(getMinutes(span), 'minute')
  while (!moved.isAfter(now())) moved = moved.add(Math.max(dayjs(now()).diff(moved, 'day'), 1), 'day')
  return moved.valueOf()
}
/** Moves the start of a cycle. Unlike a single moment, it may lie in the past. */
export const moveStart = (time: Date, span: Span): Date => dayjs(time).add(getMinutes(span), 'minute').toDate()
