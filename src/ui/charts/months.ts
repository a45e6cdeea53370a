import dayjs from 'dayjs'
import { twoDigits } from '../../core/util/digits'
import { now } from '../../core/util/now'
import { writeDate, writeMonth } from '../../core/util/words'
import type { Column, Period } from './periods'

/** One month of a daily history. The value of each day is under the number of the day, from 1 on. */
export type MonthHistoryRecord = { [day: number]: number } & {
  dayNum: number
  monthSumNum: number
  /** From 1 to 12. */
  month: number
  year: number
}
/** The months of a history, each under its number: a history covers less than a year. */
export type ChartsObj = Record<string, MonthHistoryRecord>

/** Rounds to hundredths, so that rounding errors don't add up in a sum. */
export const roundKwh = (value: number): number => Math.round(value * 100) / 100

/**
 * Sorts daily values into months, newest first. The first value is that of `today`, the second that of the day before.
 */
export function toMonths(values: readonly number[], today: Date = new Date(now())): MonthHistoryRecord[] {
  const months: MonthHistoryRecord[] = []
  values.forEach((value, index) => {
    const date = dayjs(today).startOf('day').subtract(index, 'day') // a day of the calendar may have 23 hours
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
/** The months of a history, newest first. */
export const listMonths = (chartsObj: ChartsObj): MonthHistoryRecord[] =>
  Object.values(chartsObj).sort((a, b) => b.year - a.year || b.month - a.month)

/** A month for a chart, with a place for each of its days. */
export function monthPeriod({ year, month, dayNum, ...record }: MonthHistoryRecord): Period {
  const places = Array.from({ length: dayNum }, (_, index) => `${twoDigits(month)}/${twoDigits(index + 1)}`)
  const columns = places.flatMap((label, index): Column[] => {
    const value = record[index + 1]
    return value === undefined ? [] : [{ label, value }]
  })
  return {
    name: writeMonth(new Date(year, month - 1)),
    columns,
    places,
    write: (label) => String(Number(label.slice(3))),
    writeLong: (label) => writeDate(new Date(year, month - 1, Number(label.slice(3)))),
  }
}

/** A history for a chart, with a column for each month. */
export function yearPeriod(months: readonly MonthHistoryRecord[]): Period {
  const columns = months.map((record) => ({
    label: `${twoDigits(record.year - 2000)}/${twoDigits(record.month)}`,
    value: record.monthSumNum,
  }))
  const dateOf = (label: string) => new Date(2000 + Number(label.slice(0, 2)), Number(label.slice(3)) - 1)
  return {
    name: '',
    columns: columns.reverse(),
    isWide: true,
    write: (label) => writeMonth(dateOf(label), true),
    writeLong: (label) => writeMonth(dateOf(label)),
  }
}
