import dayjs, { type ConfigType, type Dayjs } from 'dayjs'
import { TimeUtil } from '../../../../core/util/TimeUtil'
import { writeDate, writeMoment, writeMonth, writeTime } from '../../../../core/util/words'
import { readNumber } from '../../../../core/util/outside'
import type { ChartPlan } from '../../../../ui/charts/plan'
import { toShown, toTenths } from '../format'

// The axes of the readings' charts. Hours are counted back from the newest, as the cloud counts them: where the clocks
// change, one hour comes twice and another never.

const hours = 24
const week = 7
const hour = 3_600_000

/** `count` hours up to the hour `last`, the oldest first. */
const countHours = (last: number, count: number): number[] =>
  Array.from({ length: count }, (_, index) => last - (count - 1 - index) * hour)
/** The 24 hours up to this time. */
const lastDay = (time: ConfigType): number[] => countHours(dayjs(time).startOf('hour').valueOf(), hours)
/** All hours of the seven days before this time's day. */
const lastWeek = (time: ConfigType): number[] => countHours(dayjs(time).startOf('day').valueOf() - hour, week * hours)

/** The 24 hours up to this time, the oldest first: "14:00". */
export const getOneDayHourArr = (time: ConfigType): string[] => lastDay(time).map(writeTime)

/** All hours of the seven days before this time's day, and only those at midnight. No page uses it. */
export function getNear7Days(time: ConfigType = dayjs()): { AllHours: string[]; showHours: string[] } {
  const AllHours = lastWeek(time).map((at) => dayjs(at).format('YYYY/MM/DD HH:00'))
  return { AllHours, showHours: AllHours.filter((label) => label.endsWith(' 00:00')) }
}

/** This time today and on each of the 30 days before, the newest first. */
export const getNear30Days = (time: ConfigType): Dayjs[] =>
  Array.from({ length: 31 }, (_, days) => dayjs(time).subtract(days, 'day'))

/** The first days of this month and the five before, the newest first. */
export const getNearSixMonth = (time: ConfigType): Dayjs[] =>
  Array.from({ length: 6 }, (_, months) => dayjs(time).startOf('month').subtract(months, 'month'))

/** The time that a chart of readings covers. */
export type Span = 'day' | 'week' | 'month' | 'halfYear'
/** The labels of a chart's axis, and how they are written. */
type Places = Pick<ChartPlan, 'labels' | 'written' | 'write' | 'writeLong'>

/** Turns times into labels. They are moments in ms, as an hour may come twice. */
const toPlaces = (times: readonly ConfigType[]): string[] => times.map((time) => String(dayjs(time).valueOf()))
/** Makes the function that turns a label, which is a moment in ms, into the text below the chart. */
const writeLabel =
  (write: (time: Dayjs) => string) =>
  (label: string): string =>
    write(dayjs(Number(label)))

/** The labels below a chart of readings that ends at this time. */
export const placesOf: Record<Span, (time: ConfigType) => Places> = {
  day(time) {
    const moments = lastDay(time)
    return {
      labels: toPlaces(moments),
      written: toPlaces(moments.filter((moment) => dayjs(moment).hour() % 4 === 0)),
      write: writeLabel(writeTime),
    }
  },
  week(time) {
    const moments = lastWeek(time)
    return {
      labels: toPlaces(moments),
      written: toPlaces(moments.filter((moment) => dayjs(moment).hour() === 0)),
      write: writeLabel((moment) => TimeUtil.getWeekName(moment.day())),
      writeLong: writeLabel(writeMoment),
    }
  },
  month: (time) => ({
    labels: toPlaces(getNear30Days(time).reverse()),
    write: writeLabel((day) => String(day.date())),
    writeLong: writeLabel(writeDate),
  }),
  halfYear: (time) => ({
    labels: toPlaces(getNearSixMonth(time).reverse()),
    write: writeLabel((month) => writeMonth(month, true)),
    writeLong: writeLabel(writeMonth),
  }),
}

/** Rounds a number, or the `value` of an object; null for anything else. */
export function numberToFixed(value: unknown, decimals = 1): number | null {
  const plain = readNumber(typeof value === 'object' && value !== null && 'value' in value ? value.value : value)
  if (plain === undefined) return null
  const tens = 10 ** (decimals - 1)
  return toTenths(plain * tens) / tens
}

/** Converts degrees Celsius into Fahrenheit; null for anything but a number. */
export function changeToTemperatureF(value: unknown): number | null {
  const celsius = readNumber(value)
  return celsius === undefined ? null : toShown(celsius, true)
}
