import { toNumber, toText } from '../../../core/util/outside'
import { isSame } from '../../../things/changes/mergeEdits'
import { ToldFailure } from './attempted'

/** When a camera watches, in quarter hours: on these days from `start` to `end`, past midnight when that comes earlier. */
export interface WeekPlan {
  /** 1 is Sunday. */
  days: number[]
  start: number
  /** 96 is the end of the day. */
  end: number
  /** What the camera has for each day, where that isn't one window on all of them; `start` and `end` are the first day's. */
  texts?: readonly string[]
}
/** One day as the camera has it: a sign for each quarter hour, and one more when it goes on until midnight. */
interface DayText {
  weekPlan: string
}

export const dayEnd = 96
const week = [1, 2, 3, 4, 5, 6, 7]
const none = '0'.repeat(dayEnd)

/** `dayEnd` + 1 signs, those within one of the ranges set. */
const write = (...ranges: [from: number, to: number][]): string =>
  Array.from({ length: dayEnd + 1 }, (_, place) =>
    Number(ranges.some(([from, to]) => place >= from && place < to)),
  ).join('')

export const lastsAllDay = ({ start, end }: WeekPlan): boolean => start === 0 && end === dayEnd
/** Midnight is the end of one day and the beginning of the next. */
export const isSameTime = (a: WeekPlan, b: WeekPlan): boolean =>
  lastsAllDay(a) === lastsAllDay(b) && a.start === b.start && a.end % dayEnd === b.end % dayEnd
/**
 * Merges the user's changes with another phone's: days, start and end are three choices. Without a plan before, or now, the
 * camera gets what the page shows.
 */
export function mergeWeeks(opened: WeekPlan | undefined, now: WeekPlan, fresh = opened): WeekPlan {
  if (!opened || !fresh) return now
  const days = isSame(opened.days, now.days) ? fresh.days : now.days
  if (isSameTime(opened, now)) return { ...fresh, days }
  if (lastsAllDay(opened) || lastsAllDay(now)) return { days, start: now.start, end: now.end }
  const start = opened.start === now.start ? fresh.start : now.start
  const end = opened.end % dayEnd === now.end % dayEnd ? fresh.end : now.end
  if (start === end % dayEnd) throw new ToldFailure('RADAR_SWITCH_EFFECTIVE_CANT_SAME')
  return { days, start, end }
}

export const isCrossDay = ({ start, end }: Pick<WeekPlan, 'start' | 'end'>): boolean => end < start

export function writeWeek({ days, start, end, texts }: WeekPlan): DayText[] {
  const isOn = (day: number) => days.includes(day)
  const until = end === dayEnd ? dayEnd + 1 : end
  if (texts) {
    const keep = (text: string) => (text.includes('1') ? text : write([start, until]))
    return texts.map((text, place) => ({ weekPlan: isOn(place + 1) ? keep(text) : none }))
  }
  const text = (day: number): string => {
    if (!isCrossDay({ start, end })) return isOn(day) ? write([start, until]) : none
    const morning: [number, number] = [0, end]
    const evening: [number, number] = [start, dayEnd + 1]
    const isAfterOne = isOn(day === 1 ? 7 : day - 1)
    // cameras want the morning on each day but the first
    if (isOn(day)) return day > 1 || isAfterOne ? write(morning, evening) : write(evening)
    return isAfterOne ? write(morning) : write()
  }
  return week.map((day) => ({ weekPlan: text(day) }))
}

/** What the camera tells, as it was chosen; nothing while it watches on no day. */
export function readWeek(records: readonly { index: unknown; weekPlan: unknown }[]): WeekPlan | undefined {
  const told = new Map(records.map(({ index, weekPlan }) => [toNumber(index) + 1, toText(weekPlan)]))
  const texts = week.map((day) => told.get(day) ?? none)
  const plan = readWindow(texts)
  if (!plan) return undefined
  const quartersOf = (text: string) => text.padEnd(dayEnd, '0').slice(0, dayEnd)
  const isWhole = writeWeek(plan).every(({ weekPlan }, place) => quartersOf(weekPlan) === quartersOf(texts[place]!))
  return isWhole ? plan : { ...readFirstDay(texts)!, texts }
}
/** As one window, which is right for all plans that this app has made. */
function readWindow(texts: readonly string[]): WeekPlan | undefined {
  const textOf = (day: number) => texts[day - 1]!
  const untilMidnight = week.filter((day) => textOf(day)[dayEnd] === '1')
  const [first] = untilMidnight
  if (first !== undefined) {
    const lastPause = textOf(first).lastIndexOf('0')
    if (lastPause < 0) return { days: untilMidnight, start: 0, end: dayEnd }
    const end = /^1*/.exec(textOf((first % 7) + 1))![0].length
    return { days: untilMidnight, start: lastPause + 1, end }
  }
  return readFirstDay(texts)
}
function readFirstDay(texts: readonly string[]): WeekPlan | undefined {
  const textOf = (day: number) => texts[day - 1]!
  const days = week.filter((day) => textOf(day).includes('1'))
  if (!days.length) return undefined
  const text = textOf(days[0]!)
  return { days, start: text.indexOf('1'), end: Math.min(text.lastIndexOf('1') + 1, dayEnd) }
}
