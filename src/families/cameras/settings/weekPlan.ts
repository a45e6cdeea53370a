import { isRecord, toNumber, toText } from '../../../core/util/outside'
import { isSame } from '../../../things/changes/mergeEdits'

/**
 * When a camera detects motion, in quarter hours: on these days from `start` to `end`. An earlier `end` is on the next
 * day.
 */
export interface WeekPlan {
  /** 1 is Sunday. */
  days: number[]
  start: number
  /** 96 is the end of the day. */
  end: number
  /** The camera's own text for each day, if the days differ. `start` and `end` are those of the first day. */
  texts?: readonly string[]
}
/** One day as the camera stores it: a digit for each quarter hour, and one more if it lasts until midnight. */
interface DayText {
  weekPlan: string
}

/** The end of a day, counted in quarter hours. */
export const dayEnd = 96
const week = [1, 2, 3, 4, 5, 6, 7]
const none = '0'.repeat(dayEnd)

/** Writes a day for the camera: `dayEnd` + 1 digits, 1 within one of the ranges, else 0. */
const writeDay = (...ranges: [from: number, to: number][]): string =>
  Array.from({ length: dayEnd + 1 }, (_, place) =>
    Number(ranges.some(([from, to]) => place >= from && place < to)),
  ).join('')

export const lastsAllDay = ({ start, end }: WeekPlan): boolean => start === 0 && end === dayEnd
/** Whether two plans have the same hours. 0 and 96 are both midnight. */
export const isSameTime = (a: WeekPlan, b: WeekPlan): boolean =>
  lastsAllDay(a) === lastsAllDay(b) && a.start === b.start && a.end % dayEnd === b.end % dayEnd
/**
 * The user's plan (`now`), or if the user has changed nothing, the one that another phone has saved (`fresh`). If only the
 * days were changed, the hours stay as they were when the page was opened.
 */
export function mergeWeeks(opened: WeekPlan | undefined, now: WeekPlan, fresh = opened): WeekPlan {
  if (!opened || !fresh) return now
  const { days, start, end } = now
  if (!isSameTime(opened, now)) return { days, start, end }
  return isSame(opened.days, days) ? fresh : { ...opened, days }
}

export const isCrossDay = ({ start, end }: Pick<WeekPlan, 'start' | 'end'>): boolean => end < start

/** Writes a plan for the camera, one text for each day. */
export function writeWeek({ days, start, end, texts }: WeekPlan): DayText[] {
  const isOn = (day: number) => days.includes(day)
  const until = end === dayEnd ? dayEnd + 1 : end
  if (texts) {
    const withTime = (text: string) => (text.includes('1') ? text : writeDay([start, until]))
    return texts.map((text, place) => ({ weekPlan: isOn(place + 1) ? withTime(text) : none }))
  }
  const writeDayText = (day: number): string => {
    if (!isCrossDay({ start, end })) return isOn(day) ? writeDay([start, until]) : none
    const morning: [number, number] = [0, end]
    const evening: [number, number] = [start, dayEnd + 1]
    const isAfterOne = isOn(day === 1 ? 7 : day - 1)
    // on the days after the first, cameras want the morning part in the same text
    if (isOn(day)) return day > 1 || isAfterOne ? writeDay(morning, evening) : writeDay(evening)
    return isAfterOne ? writeDay(morning) : writeDay()
  }
  return week.map((day) => ({ weekPlan: writeDayText(day) }))
}

/** Reads a plan from the camera's texts. Undefined if it detects motion on no day. */
export function readWeek(records: readonly { index: unknown; weekPlan: unknown }[]): WeekPlan | undefined {
  const days = records.filter(isRecord)
  const reported = new Map(days.map(({ index, weekPlan }) => [toNumber(index) + 1, toText(weekPlan)]))
  const texts = week.map((day) => reported.get(day) ?? none)
  const plan = readWindow(texts)
  if (!plan) return undefined
  const quartersOf = (text: string) => text.padEnd(dayEnd, '0').slice(0, dayEnd)
  const isWhole = writeWeek(plan).every(({ weekPlan }, place) => quartersOf(weekPlan) === quartersOf(texts[place]!))
  return isWhole ? plan : { ...readFirstDay(texts)!, texts }
}
/** Reads the texts as one period for all days, as this app writes them. */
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
/** Reads which days have hours, and the hours of the first of them. */
function readFirstDay(texts: readonly string[]): WeekPlan | undefined {
  const textOf = (day: number) => texts[day - 1]!
  const days = week.filter((day) => textOf(day).includes('1'))
  if (!days.length) return undefined
  const text = textOf(days[0]!)
  return { days, start: text.indexOf('1'), end: Math.min(text.lastIndexOf('1') + 1, dayEnd) }
}
