import dayjs from 'dayjs'
import { twoDigits } from '../../../core/util/digits'
import { readNumber } from '../../../core/util/outside'
import { type MonthHistoryRecord, roundKwh, toMonths } from '../../../ui/charts/months'

/**
 * The format of a history: entries without separators, the newest first. The whole kWh are hexadecimal, the decimals aren't.
 */
interface Layout {
  length?: number
  group: RegExp
}
/** One entry of a history: a day or an hour, by its number of characters. */
const dayOfSix = /([\da-f]{2})(\d\d)(\d\d)/iy
const dayOfFour = /([\da-f]{2})(\d\d)/iy
const hourOfThree = /([\da-f])(\d\d)/iy
const hourOfFour = dayOfFour

/** The formats of the histories that devices store: daily or hourly consumption. */
export const histories = {
  h186Days: { length: 186, group: dayOfSix },
  hundredDays: { length: 100, group: dayOfSix },
  outlet: { length: 180, group: dayOfFour }, // days of a single outlet, for devices with several
  hours: { group: hourOfThree },
  longHours: { group: hourOfFour },
} satisfies Record<string, Layout>

/** Reads a history as kWh, the newest first. Throws if the text isn't valid. */
export function readHistory(text: unknown, { length, group }: Layout): number[] {
  const source = String(text ?? '')
  const values: number[] = []
  group.lastIndex = 0
  let end = 0
  for (let match = group.exec(source); match; match = group.exec(source)) {
    const [, whole, hundredths, rest = '0'] = match
    values.push(roundKwh(Number.parseInt(whole!, 16) + Number(hundredths) / 100 + Number(rest) / 10_000))
    end = group.lastIndex
  }
  if (end !== source.length || !values.length || (length && values.length !== length))
    throw new Error(`a history of ${source.length} characters`)
  return values
}

/** Adds up the daily consumption of several outlets. */
export const addDays = (outlets: readonly (readonly number[])[]): number[] =>
  (outlets[0] ?? []).map((_, day) => roundKwh(outlets.reduce((sum, values) => sum + (values[day] ?? 0), 0)))

/** The consumption of one hour. */
export interface KwhHourRecord {
  /** When the hour ends: "01:00" begins at midnight. */
  hour: string
  value: number
}

const hoursOfDay = 24
const nameHour = (hour: number): string => `${twoDigits(hour)}:00`
/** When an hour begins: "00:00" for the one that ends at "01:00". */
export const beginHour = (hour: string): string => nameHour(Number.parseInt(hour, 10) - 1)
/** The names of all hours of a day, from "01:00" to "24:00". */
export const hoursOfEachDay = Array.from({ length: hoursOfDay }, (_, index) => nameHour(index + 1))

/** Splits hours into days, today first. Today ends with the current hour, and the oldest day may be incomplete. */
export function toDays(hours: readonly number[], now: Date): KwhHourRecord[][] {
  const running = now.getHours() + 1
  const days: KwhHourRecord[][] = []
  for (let start = 0, last = running; start < hours.length; start += last, last = hoursOfDay) {
    const day = hours.slice(start, start + last)
    days.push(day.map((value, index) => ({ hour: nameHour(last - index), value })).reverse())
  }
  return days
}

export const sumHours = (hours: readonly KwhHourRecord[] = []): number =>
  roundKwh(hours.reduce((sum, { value }) => sum + value, 0))
export const monthsOfDays = (days: readonly KwhHourRecord[][], now: Date): MonthHistoryRecord[] =>
  toMonths(days.map(sumHours), now)

/** The rows of the exported table: one for each hour, the oldest first. */
export function toRows(days: readonly KwhHourRecord[][], now: Date): object[] {
  return days
    .map((hours, back) => {
      const data = dayjs(now).subtract(back, 'day').format('YYYY/M/D')
      return hours.map(({ hour, value }) => {
        const time = `${beginHour(hour)}-${hour}`
        return { data, time, 'consumption/KWh': value }
      })
    })
    .reverse()
    .flat()
}

/** The name of the exported table: "History_2026.07.01-2026.07.21_UTC +8". */
export function nameExport(days: number, timeZone: unknown, now: Date): string {
  const format = (back: number) => dayjs(now).subtract(back, 'day').format('YYYY.MM.DD')
  const zone = readNumber(timeZone)
  return `History_${format(days - 1)}-${format(0)}_UTC ${zone !== undefined && zone > 0 ? '+' : ''}${zone ?? ''}`.trim()
}
