import dayjs, { type ConfigType, type Dayjs } from 'dayjs'
import { readNumber, toShown, toTenths } from '../format'

// The axes of the readings' charts. Hours are counted by the clock: on the day of its change none comes twice.

const hours = 24
const week = 7
const twoDigits = (hour: number): string => String(hour).padStart(2, '0')

/** The 24 hours that end with the time's, the oldest first, and the seven that are written. */
export function getOneDayHourArr(time: ConfigType): { AllHours: string[]; showHours: string[] } {
  const last = dayjs(time).hour()
  const AllHours = Array.from({ length: hours }, (_, index) => `${twoDigits((last + 1 + index) % hours)}:00`)
  return { AllHours, showHours: [1, 4, 8, 12, 16, 20, 24].map((place) => AllHours[place - 1]!) }
}

/** The hours of the seven days before the time's, and each midnight. */
export function getNear7Days(time: ConfigType = dayjs()): { AllHours: string[]; showHours: string[] } {
  const today = dayjs(time).startOf('day')
  const AllHours = Array.from({ length: week }, (_, index) =>
    today.subtract(week - index, 'day').format('YYYY/MM/DD'),
  ).flatMap((day) => Array.from({ length: hours }, (_, hour) => `${day} ${twoDigits(hour)}:00`))
  return { AllHours, showHours: AllHours.filter((_, index) => index % hours === 0) }
}

/** The time and the same on each of the 30 days before, the newest first. */
export const getNear30Days = (time: ConfigType): Dayjs[] =>
  Array.from({ length: 31 }, (_, days) => dayjs(time).subtract(days, 'day'))

/** From the first of each month: not every month has a 31st. */
export const getNearSixMonth = (time: ConfigType): Dayjs[] =>
  Array.from({ length: 6 }, (_, months) => dayjs(time).startOf('month').subtract(months, 'month'))

/** Whole numbers around all values, in steps of a tenth; eleven of the ticks are written. */
export function getYAxis(points: readonly { value: number | null }[]): { yAxis: number[]; showYAxis: number[] } {
  const values = points.flatMap(({ value }) => value ?? [])
  const first = values.find((value) => value !== 0)
  const all = first === undefined ? [0, 1, ...values] : values
  const bottom = Math.floor(Math.min(...all))
  const top = Math.max(Math.ceil(Math.max(...all)), bottom + 1)
  const yAxis = Array.from({ length: 10 * (top - bottom) + 1 }, (_, index) => toTenths(bottom + index / 10))
  return { yAxis, showYAxis: yAxis.filter((_, index) => index % (top - bottom) === 0) }
}

/** Nothing for what is no number; 0 stays 0. */
export function numberToFixed(value: unknown, decimals = 1): number | null {
  const plain = typeof value === 'object' && value !== null && 'value' in value ? value.value : value
  return typeof plain === 'number' && Number.isFinite(plain) ? Number(plain.toFixed(decimals)) : null
}

export function changeToTemperatureF(value: unknown): number | null {
  const celsius = readNumber(value)
  return celsius === undefined ? null : toShown(celsius, true)
}
