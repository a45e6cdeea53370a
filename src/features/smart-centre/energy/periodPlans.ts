import dayjs from 'dayjs'
import type { EnergyUse, PeriodType } from '../../../connectivity/http/requests/energy'
import type { ThemeColors } from '../../../core/look/theme'
import { now } from '../../../core/util/now'
import { TimeUtil } from '../../../core/util/TimeUtil'
import { writeDate, writeDay, writeMonth } from '../../../core/util/words'
import { keepOrder } from '../../../things/kits/readings/format'
import type { Period, PeriodKind } from '../../../ui/charts/periods'
import { startOf } from '../core/energy'

/** How many days of consumption the cloud keeps. */
const keptDays = 90

/** How many periods back the user can go. */
export function getMaxBack(type: PeriodType): number {
  const first = dayjs(now()).subtract(keptDays, 'day')
  return type === 'm' ? Math.ceil(dayjs(now()).diff(first, 'month', true)) : Math.ceil(keptDays / 7)
}

/** The name of a month or week: "Mar", "3/10~3/16". */
export function getPeriodName(type: PeriodType, back: number): string {
  const start = startOf(type, back)
  if (type === 'm') return writeMonth(start, true)
  return keepOrder(`${start.format('M/D')}~${start.add(6, 'day').format('M/D')}`)
}

const countDays = (type: PeriodType, back: number): number => (type === 'm' ? startOf(type, back).daysInMonth() : 7)
/** The labels of a chart's columns: the days of the period, from 1. */
const getDayLabels = (count: number): string[] => Array.from({ length: count }, (_, index) => String(index + 1))

const getWeekdayName = (label: string): string => TimeUtil.getWeekName(Number(label) - 1)

/** The chart's bars for a period, one for each day. */
function toPeriod(type: PeriodType, back: number, { dayPower = [] }: EnergyUse = {}): Period {
  const start = startOf(type, back)
  const dayOf = (label: string) => start.add(Number(label) - 1, 'day')
  return {
    name: getPeriodName(type, back),
    columns: dayPower.map((value, index) => ({ label: String(index + 1), value })),
    places: getDayLabels(countDays(type, back)),
    ...(type === 'w'
      ? { write: getWeekdayName, writeLong: (label) => writeDay(dayOf(label)) }
      : { writeLong: (label) => writeDate(dayOf(label)) }),
    isWide: type === 'w',
  }
}

/** The consumption of a period and of the one before it. */
interface TwoUses {
  current: EnergyUse
  before: EnergyUse
}
/** The names and colours of the two lines. */
interface LineLook {
  names: readonly [current: string, before: string]
  colors: readonly [current: keyof ThemeColors, before: keyof ThemeColors]
}
/** The chart's lines for a period and the one before it. */
function toTwoLines(type: PeriodType, back: number, two: TwoUses | undefined, { names, colors }: LineLook): Period {
  const places = getDayLabels(Math.max(countDays(type, back), countDays(type, back + 1)))
  const lines =
    two &&
    [two.current, two.before].map(({ dayPower = [] }, line) => ({
      name: names[line]!,
      color: colors[line]!,
      isDashed: line === 1,
      values: places.map((_, index) => dayPower[index] ?? null),
    }))
  return {
    name: getPeriodName(type, back),
    columns: [],
    places,
    lines: lines?.reverse() ?? [], // the current period is drawn on top
    ...(type === 'w' && { write: getWeekdayName }),
  }
}

/** The months and weeks that the user can choose in a chart. `createPeriod` makes the chart of each. */
const createPeriodKinds = (createPeriod: (type: PeriodType, back: number) => Period): PeriodKind<PeriodType>[] =>
  (['m', 'w'] as const).map((kind) => ({
    kind,
    name: kind === 'm' ? 'DEVICE_CONSUMPTION_MONTH' : 'DEVICE_CONSUMPTION_WEEK',
    periods: Array.from({ length: getMaxBack(kind) + 1 }, (_, back) => createPeriod(kind, back)),
  }))

type FindUse<Use> = (type: PeriodType, back: number) => Use | undefined
/** The periods for the chart. Those that aren't loaded yet are empty, but can be chosen. */
export const getOverviewKinds = (find: FindUse<EnergyUse>): PeriodKind<PeriodType>[] =>
  createPeriodKinds((type, back) => toPeriod(type, back, find(type, back)))
/** The periods for the chart that compares each with the one before. */
export const getComparedKinds = (
  find: FindUse<TwoUses>,
  look: (type: PeriodType, back: number) => LineLook,
): PeriodKind<PeriodType>[] =>
  createPeriodKinds((type, back) => toTwoLines(type, back, find(type, back), look(type, back)))
