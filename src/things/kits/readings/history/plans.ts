import type { ConfigType } from 'dayjs'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import type { ChartPlan } from '../../../../ui/charts/plan'
import type { Quantity } from '../format'
import { placesOf, type Span } from './axes'
import type { DrawnHistory } from './normaliseHistory'

export type { Span }

const colors = {
  temperature: { line: '#F0971E', max: '#E25A08', min: '#F0971E' },
  humidity: { line: '#77B7FF', max: '#2DADFE', min: '#A1CCFB' },
} as const satisfies Record<Quantity, object>
const ends: readonly (readonly ['max' | 'min', TextKey])[] = [
  ['max', 'UJM8_MAX'],
  ['min', 'UJM8_MIN'],
]

type MakePlan = (history: DrawnHistory, quantity: Quantity, time: ConfigType) => ChartPlan

const planExtremes =
  (key: 'daily' | 'monthly', span: Span): MakePlan =>
  (history, quantity, time) => {
    const places = placesOf[span](time)
    const { length } = places.labels
    const lines = ends.map(([end, name]) => ({
      values: places.labels.map((_, index) => history[key][length - 1 - index]?.[end] ?? null),
      color: colors[quantity][end],
      name: I18n.t(name),
    }))
    return { ...places, lines }
  }

export const plans: Record<Span, MakePlan> = {
  day(history, quantity, time) {
    const values = history.hourly.map(({ value }) => value)
    return { ...placesOf.day(time), lines: [{ values, color: colors[quantity].line }] }
  },
  week(history, quantity, time) {
    const places = placesOf.week(time)
    const { length } = places.labels
    const values = places.labels.map((_, index) => history.last7Days[length - 1 - index] ?? null)
    return { ...places, lines: [{ values, color: colors[quantity].max }] }
  },
  month: planExtremes('daily', 'month'),
  halfYear: planExtremes('monthly', 'halfYear'),
}
