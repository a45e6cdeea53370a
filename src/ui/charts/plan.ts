import { scaleLinear } from 'd3-scale'
import type { ThemeColors } from '../../core/look/theme'

export interface ChartLine {
  /** By the index of its label; null leaves a gap. */
  values: readonly (number | null)[]
  name?: string
  color?: keyof ThemeColors
  /** What another line is compared with: told apart by more than its colour. */
  isDashed?: boolean
}

/** One chart as data. */
export interface ChartPlan {
  /** A place for each value, in order of time. */
  labels: readonly string[]
  /** The places that stand under the axis; up to seven without it. */
  written?: readonly string[]
  /** How a place is written there. */
  write?(label: string): string
  /** How it is written above, where there is room; else the same. */
  tell?(label: string): string
  lines: readonly ChartLine[]
  decimals?: number
  /** Amounts are columns that stand on 0, readings are lines. */
  isColumns?: boolean
  /** Few columns, which are drawn broader. */
  isWide?: boolean
}

const most = 7

/** Evenly spread from the first on. */
export function findWritten({ labels, written }: ChartPlan): readonly string[] {
  const every = Math.ceil(labels.length / most)
  return written ?? labels.filter((_, index) => index % every === 0)
}

/** Round steps around all values. */
export function findTicks({ lines, isColumns }: Pick<ChartPlan, 'lines' | 'isColumns'>): number[] {
  const values = lines.flatMap((line) => line.values.filter((value) => value !== null))
  const least = isColumns ? 0 : Math.floor(Math.min(...values))
  const top = Math.max(...values)
  const highest = isColumns ? top || 1 : Math.max(Math.ceil(top), least + 1)
  return scaleLinear().domain([least, highest]).nice(4).ticks(4)
}

/** The newest place with a value, if there is one that all lines have reached. */
export function lastKnown({ lines, labels }: Pick<ChartPlan, 'lines' | 'labels'>): number | undefined {
  const findLast = (of: 'every' | 'some') =>
    labels.findLastIndex((_, index) => lines.length > 0 && lines[of](({ values }) => typeof values[index] === 'number'))
  return [findLast('every'), findLast('some')].find((place) => place >= 0)
}
