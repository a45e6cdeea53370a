import dayjs, { type Dayjs } from 'dayjs'
import { LanguageManager } from '../../../core/texts/LanguageManager'
import type { Column, Period } from './periods'

/** One month of a daily history. Each day that the history covers has its value under its number, from 1 on. */
export type MonthHistoryRecord = { [day: number]: number } & {
  dayNum: number
  monthSumNum: number
  /** From 1 to 12. */
  month: number
  year: number
}
/** By the number of the month; a history covers less than a year. */
export type ChartsObj = Record<string, MonthHistoryRecord>

/** Sums of many hundredths don't drift. */
export const roundKwh = (value: number): number => Math.round(value * 100) / 100
const twoDigits = (value: number): string => String(value).padStart(2, '0')

/** Months, newest first, of the days before `now`: the first value is today's. */
export function toMonths(values: readonly number[], now: Date = new Date()): MonthHistoryRecord[] {
  const months: MonthHistoryRecord[] = []
  values.forEach((value, index) => {
    const date = dayjs(now).startOf('day').subtract(index, 'day') // a day of the calendar may have 23 hours
    const [year, month] = [date.year(), date.month() + 1]
    let record = months.at(-1)
    if (record?.month !== month) {
      record = { dayNum: date.daysInMonth(), monthSumNum: 0, month, year }
      months.push(record)
    }
    record[date.date()] = value
    record.monthSumNum = roundKwh(record.monthSumNum + value)
  })
  return months
}

export const toChartsObj = (months: readonly MonthHistoryRecord[]): ChartsObj =>
  Object.fromEntries(months.map((record) => [record.month, record]))
/** Newest first. */
export const listMonths = (chartsObj: ChartsObj): MonthHistoryRecord[] =>
  Object.values(chartsObj).sort((a, b) => b.year - a.year || b.month - a.month)

const dateOf = ({ year, month }: MonthHistoryRecord): Dayjs => dayjs(new Date(year, month - 1))
/** "2026.07" */
export const numberMonth = ({ year, month }: MonthHistoryRecord): string => `${year}.${twoDigits(month)}`

const isChinese = (): boolean => LanguageManager.getLanguageTag().startsWith('zh')
const format = (date: Dayjs, parts: Intl.DateTimeFormatOptions): string =>
  new Intl.DateTimeFormat(LanguageManager.getLanguageTag(), parts).format(date.toDate())
export const nameMonth = (date: Dayjs): string => format(date, { month: isChinese() ? 'numeric' : 'long' })
export const nameDay = (date: Dayjs): string => format(date, { month: 'short', day: 'numeric' })

/** The days of a month, with room for those that have no value. */
export function monthPeriod(record: MonthHistoryRecord): Period {
  const places = Array.from(
    { length: record.dayNum },
    (_, index) => `${twoDigits(record.month)}/${twoDigits(index + 1)}`,
  )
  const columns = places.flatMap((label, index): Column[] => {
    const value = record[index + 1]
    return value === undefined ? [] : [{ label, value }]
  })
  return { name: nameMonth(dateOf(record)), columns, places }
}

/** A column for each month. */
export function yearPeriod(months: readonly MonthHistoryRecord[]): Period {
  const columns = months.map((record) => ({
    label: `${twoDigits(record.year - 2000)}/${twoDigits(record.month)}`,
    value: record.monthSumNum,
  }))
  return { name: '', columns: columns.reverse(), isWide: true }
}
