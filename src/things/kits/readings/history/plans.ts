import type { ConfigType } from 'dayjs'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import type { ChartPlan } from '../../../../ui/charts/plan'
import { type Quantity, readingColors } from '../format'
import { placesOf, type Span } from './axes'
import type { DrawnHistory } from './normaliseHistory'

export type { Span }

const ends: readonly (readonly ['max' | 'min', TextKey])[] = [
  ['max', 'UJM8_MAX'],
  ['min', 'UJM8_MIN'],
]

/** Prepares the chart of a history that ends at `time`. */
type MakePlan = (history: DrawnHistory, quantity: Quantity, time: ConfigType) => ChartPlan

/** Draws the highest and lowest readings of each day or month as two lines. */
const planExtremes =
  (key: 'daily' | 'monthly', span: Span): MakePlan =>
  (history, quantity, time) => {
    const places = placesOf[span](time)
    const { length } = places.labels
    const lines = ends.map(([end, name]) => ({
      values: places.labels.map((_, index) => history[key][length - 1 - index]?.[end] ?? null),
      color: readingColors[quantity],
      isDashed: end === 'min',
      name: I18n.t(name),
    }))
    return { ...places, lines }
  }

/** How the readings of each time span are drawn. */
export const plans: Record<Span, MakePlan> = {
  day(history, quantity, time) {
    const values = history.hourly.map(({ value }) => value)
    return { ...placesOf.day(time), lines: [{ values, color: readingColors[quantity] }] }
  },
  week(history, quantity, time) {
    const places = placesOf.week(time)
    const { length } = places.labels
    const values = places.labels.map((_, index) => history.last7Days[length - 1 - index] ?? null)
    return { ...places, lines: [{ values, color: readingColors[quantity] }] }
  },
  month: planExtremes('daily', 'month'),
  halfYear: planExtremes('monthly', 'halfYear'),
}
