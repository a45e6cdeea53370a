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

/** So many hours up to this one, the oldest first. */
const countHours = (last: number, count: number): number[] =>
  Array.from({ length: count }, (_, index) => last - (count - 1 - index) * hour)
const lastDay = (time: ConfigType): number[] => countHours(dayjs(time).startOf('hour').valueOf(), hours)
const lastWeek = (time: ConfigType): number[] => countHours(dayjs(time).startOf('day').valueOf() - hour, week * hours)

/** The 24 hours that end with the time's, the oldest first. */
export const getOneDayHourArr = (time: ConfigType): string[] => lastDay(time).map(writeTime)

/** The hours of the seven days before the time's, and each midnight. No page uses it. */
export function getNear7Days(time: ConfigType = dayjs()): { AllHours: string[]; showHours: string[] } {
  const AllHours = lastWeek(time).map((at) => dayjs(at).format('YYYY/MM/DD HH:00'))
  return { AllHours, showHours: AllHours.filter((label) => label.endsWith(' 00:00')) }
}

/** The time and the same on each of the 30 days before, the newest first. */
export const getNear30Days = (time: ConfigType): Dayjs[] =>
  Array.from({ length: 31 }, (_, days) => dayjs(time).subtract(days, 'day'))

/** From the first of each month: not every month has a 31st. */
export const getNearSixMonth = (time: ConfigType): Dayjs[] =>
  Array.from({ length: 6 }, (_, months) => dayjs(time).startOf('month').subtract(months, 'month'))

export type Span = 'day' | 'week' | 'month' | 'halfYear'
type Places = Pick<ChartPlan, 'labels' | 'written' | 'write' | 'tell'>

/** Places are moments, as an hour may come twice. */
const toPlaces = (times: readonly ConfigType[]): string[] => times.map((time) => String(dayjs(time).valueOf()))
const at =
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
      write: at(writeTime),
    }
  },
  week(time) {
    const moments = lastWeek(time)
    return {
      labels: toPlaces(moments),
      written: toPlaces(moments.filter((moment) => dayjs(moment).hour() === 0)),
      write: at((moment) => TimeUtil.getWeekName(moment.day())),
      tell: at(writeMoment),
    }
  },
  month: (time) => ({
    labels: toPlaces(getNear30Days(time).reverse()),
    write: at((day) => String(day.date())),
    tell: at(writeDate),
  }),
  halfYear: (time) => ({
    labels: toPlaces(getNearSixMonth(time).reverse()),
    write: at((month) => writeMonth(month, true)),
    tell: at(writeMonth),
  }),
}

/** Nothing if it isn't a number; 0 stays 0. */
export function numberToFixed(value: unknown, decimals = 1): number | null {
  const plain = typeof value === 'object' && value !== null && 'value' in value ? value.value : value
  if (typeof plain !== 'number' || !Number.isFinite(plain)) return null
  const tens = 10 ** (decimals - 1)
  return toTenths(plain * tens) / tens
}

export function changeToTemperatureF(value: unknown): number | null {
  const celsius = readNumber(value)
  return celsius === undefined ? null : toShown(celsius, true)
}
