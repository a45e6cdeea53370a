import type { TimerRecord } from './timerTypes'

/** A time on days of the week; 0 is Sunday. */
export interface Weekly {
  hour: number
  minute: number
  weeks: number[]
}

const day = 24 * 60
const form = /^(\d{1,2}) (\d{1,2}) \* \* (\*|[0-7](?:,[0-7])*)$/

/** Moves a time and its days to another zone: the weekdays move along where it crosses midnight. */
export function shift({ hour, minute, weeks }: Weekly, minutes: number): Weekly {
  const total = hour * 60 + minute + minutes
  const days = Math.floor(total / day)
  const time = total - days * day
  return {
    hour: Math.floor(time / 60),
    minute: time % 60,
    weeks: weeks.map((week) => (week + days + 7) % 7).sort(),
  }
}

/** The phone's offset today: devices know UTC alone. */
export const toUTC = (): number => new Date().getTimezoneOffset()

/** "30 6 * * 1,2" is 6:30 UTC on Mondays and Tuesdays. */
export function writeWeekly(local: Weekly): TimerRecord['at'] {
  const { hour, minute, weeks } = shift(local, toUTC())
  return `${minute} ${hour} * * ${weeks.join(',')}`
}

export function readWeekly(at: string): Weekly {
  const [, minute, hour, days] = form.exec(at) ?? []
  if (!days) throw new Error('not a weekly time')
  const weeks = days === '*' ? [0, 1, 2, 3, 4, 5, 6] : days.split(',').map((week) => Number(week) % 7)
  return shift({ hour: Number(hour), minute: Number(minute), weeks }, -toUTC())
}
