import { now } from '../../core/util/now'
import type { TimerRecord } from './timerTypes'

/** A time on days of the week; 0 is Sunday. */
export interface Weekly {
  hour: number
  minute: number
  weeks: number[]
}

const day = 24 * 60
const weeklyPattern = /^(\d{1,2}) (\d{1,2}) \* \* (\*|[0-7](?:,[0-7])*)$/

/** Moves a time and its days to another zone: the weekdays move along where it crosses midnight. */
export function shiftWeekly({ hour, minute, weeks }: Weekly, minutes: number): Weekly {
  const total = hour * 60 + minute + minutes
  const days = Math.floor(total / day)
  const time = total - days * day
  return {
    hour: Math.floor(time / 60),
    minute: time % 60,
    weeks: weeks.map((week) => (week + days + 7) % 7).sort(),
  }
}

/** Minutes from the phone's time to UTC, today. */
export const toUTC = (): number => new Date().getTimezoneOffset()
/**
 * Minutes from the phone's time to UTC on the day when the weekly time comes next: clocks may change before that. The weekly
 * time is by the phone's clock if `isLocal` is true, otherwise in UTC.
 */
export function getOffset({ hour, minute, weeks }: Weekly, isLocal: boolean): number {
  const time = now()
  const days = Array.from({ length: 9 }, (_, index) => {
    const run = new Date(time + (index - 1) * day * 60_000)
    if (isLocal) run.setHours(hour, minute, 0, 0)
    else run.setUTCHours(hour, minute, 0, 0)
    return run
  })
  const next = days.find((run) => Number(run) > time && weeks.includes(isLocal ? run.getDay() : run.getUTCDay()))
  return (next ?? new Date(time)).getTimezoneOffset()
}

/** Writes a weekly time as devices keep it, in UTC: "30 6 * * 1,2" is 6:30 on Mondays and Tuesdays. */
export function writeWeekly(local: Weekly): TimerRecord['at'] {
  const { hour, minute, weeks } = shiftWeekly(local, getOffset(local, true))
  return `${minute} ${hour} * * ${weeks.join(',')}`
}

/** Reads a weekly time of a device into the phone's time zone. Throws if it isn't one. */
export function readWeekly(at: string): Weekly {
  const [, minute, hour, days] = weeklyPattern.exec(at) ?? []
  if (!days) throw new Error('not a weekly time')
  const weeks = days === '*' ? [0, 1, 2, 3, 4, 5, 6] : days.split(',').map((week) => Number(week) % 7)
  const time = { hour: Number(hour), minute: Number(minute), weeks }
  return shiftWeekly(time, -getOffset(time, false))
}
