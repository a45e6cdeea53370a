import type { TextKey } from '../../core/texts/I18n'
import type { ChartLine, ChartPlan } from './plan'

export interface Column {
  /** Names the column: an hour, a day or a month. */
  label: string
  value: number
}

/** What one chart shows, in order of time. */
export interface Period extends Pick<ChartPlan, 'written' | 'write' | 'writeLong' | 'isWide'> {
  /** Shown between the arrows to the earlier and later periods. */
  name: string
  columns: readonly Column[]
  /** All labels, when some of them have no column yet. */
  places?: readonly string[]
  /** Several histories over the same places; shown as lines, in place of `columns`. */
  lines?: readonly ChartLine[]
}

/** Days, months or years: what the user chooses on top. */
export interface PeriodKind<K extends string = string> {
  kind: K
  name: TextKey
  /** Newest first. */
  periods: readonly Period[]
}

/** Converts a period to the data of a chart. */
export function toPlan({ columns, places = columns.map(({ label }) => label), lines, ...period }: Period): ChartPlan {
  const values = new Map(columns.map(({ label, value }) => [label, value]))
  return {
    ...period,
    labels: places,
    lines: lines ?? [{ values: places.map((label) => values.get(label) ?? null) }],
    decimals: 2,
    isColumns: !lines,
  }
}
