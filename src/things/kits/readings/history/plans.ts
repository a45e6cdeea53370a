import type { ConfigType } from 'dayjs'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import type { Quantity } from '../format'
import { getNear30Days, getNear7Days, getNearSixMonth, getOneDayHourArr, getYAxis } from './axes'
import type { DrawnHistory } from './normaliseHistory'

export type Span = 'day' | 'week' | 'month' | 'halfYear'

/** One chart as data: its places in order of time, and a line or two over them. */
export interface ChartPlan {
  labels: string[]
  written: string[]
  /** How a label is written under the axis, where it is longer than that. */
  write?(label: string): string
  unit?: string
  lines: { values: (number | null)[]; color: string; name: TextKey }[]
}

const colors = {
  temperature: { line: '#F0971E', max: '#E25A08', min: '#F0971E' },
  humidity: { line: '#77B7FF', max: '#2DADFE', min: '#A1CCFB' },
} as const satisfies Record<Quantity, object>
const names = { temperature: 'UJM8_TEMP', humidity: 'UJM8_HUM' } as const

/** What the lines of a chart with two of them stand for. */
export const getLegend = (quantity: Quantity) => [
  { text: I18n.t('UJM8_MAX'), color: colors[quantity].max },
  { text: I18n.t('UJM8_MIN'), color: colors[quantity].min },
]

type MakePlan = (history: DrawnHistory, quantity: Quantity, time: ConfigType) => ChartPlan

const planExtremes =
  (key: 'daily' | 'monthly', getDays: typeof getNear30Days, format: string, every: number, unit: TextKey): MakePlan =>
  (history, quantity, time) => {
    const labels = getDays(time)
      .map((day) => day.format(format))
      .reverse()
    const read = (end: 'max' | 'min') =>
      labels.map((_, index) => history[key][labels.length - 1 - index]?.[end] ?? null)
    return {
      labels,
      written: labels.filter((_, index) => index % every === 0),
      unit: I18n.t(unit),
      lines: [
        { values: read('max'), color: colors[quantity].max, name: 'UJM8_MAX' },
        { values: read('min'), color: colors[quantity].min, name: 'UJM8_MIN' },
      ],
    }
  }

export const plans: Record<Span, MakePlan> = {
  day(history, quantity, time) {
    const { AllHours, showHours } = getOneDayHourArr(time)
    const values = history.hourly.map(({ value }) => value)
    return {
      labels: AllHours,
      written: showHours,
      lines: [{ values, color: colors[quantity].line, name: names[quantity] }],
    }
  },
  week(history, quantity, time) {
    const { AllHours, showHours } = getNear7Days(time)
    const values = AllHours.map((_, index) => history.last7Days[AllHours.length - 1 - index] ?? null)
    return {
      labels: AllHours,
      written: showHours,
      write: (label) => label.slice(5, 10),
      unit: I18n.t('UJM8_UNIT1'),
      lines: [{ values, color: colors[quantity].max, name: names[quantity] }],
    }
  },
  month: planExtremes('daily', getNear30Days, 'MM/DD', 5, 'UJM8_UNIT1'),
  halfYear: planExtremes('monthly', getNearSixMonth, 'YY/MM', 1, 'UJM8_UNIT2'),
}

export const hasValues = ({ lines }: ChartPlan): boolean =>
  lines.some(({ values }) => values.some((value) => value !== null))
export const getTicks = ({ lines }: ChartPlan) =>
  getYAxis(lines.flatMap(({ values }) => values.map((value) => ({ value }))))
