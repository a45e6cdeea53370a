import dayjs from 'dayjs'
import { now } from '../../../core/util/now'

/** By how much times move, and which way. */
export interface Span {
  /** Later; else earlier. */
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

const day = 24 * 60
const getMinutes = ({ targetAddOrSub, targetH, targetM }: Span): number =>
  (targetAddOrSub ? 1 : -1) * (60 * targetH + targetM)

/** The weekdays go along where the time crosses midnight. */
export function _changeTime(minute: number, hour: number, days: readonly (number | string)[], span: Span): TimeOfDay {
  const total = 60 * hour + minute + getMinutes(span)
  const crossed = Math.floor(total / day)
  const time = total - crossed * day
  return {
    minute: time % 60,
    hour: Math.floor(time / 60),
    days: days.map((one) => ((Number(one) - 1 + crossed + 7) % 7) + 1).sort((a, b) => a - b),
  }
}

/** A moment that would be over by then keeps its new time of day, on the next day that is still to come. */
export function moveMoment(time: number, span: Span): number {
  let moved = dayjs(time).add(getMinutes(span), 'minute')
  while (!moved.isAfter(now())) moved = moved.add(Math.max(dayjs(now()).diff(moved, 'day'), 1), 'day')
  return moved.valueOf()
}
/** For what goes on from there, the past is a good beginning too. */
export const moveStart = (time: Date, span: Span): Date => dayjs(time).add(getMinutes(span), 'minute').toDate()
