import { scaleLinear } from 'd3-scale'
import type { ThemeColors } from '../../core/look/theme'

export interface ChartLine {
  /** By the index of its label; null leaves a gap. */
  values: readonly (number | null)[]
  name?: string
  color?: keyof ThemeColors
  /** Draws the line dashed: for one that another line is compared with. */
  isDashed?: boolean
}

/** The data of one chart. */
export interface ChartPlan {
  /** Names the place of each value, in order of time. */
  labels: readonly string[]
  /** The labels that are written under the axis; by default up to seven. */
  written?: readonly string[]
  /** Writes a label for the axis. */
  write?(label: string): string
  /** Writes a label above the chart, where there is more room; by default as `write`. */
  writeLong?(label: string): string
  lines: readonly ChartLine[]
  decimals?: number
  /** Draws columns that begin at 0, for amounts. Readings are lines. */
  isColumns?: boolean
  /** Few columns, which are drawn broader. */
  isWide?: boolean
}

const maxWritten = 7

/** The labels to write under the axis, evenly spread. */
export function findWritten({ labels, written }: ChartPlan): readonly string[] {
  const every = Math.ceil(labels.length / maxWritten)
  return written ?? labels.filter((_, index) => index % every === 0)
}

/** Round numbers for the y axis, from below the lowest value to above the highest. */
export function findTicks({ lines, isColumns }: Pick<ChartPlan, 'lines' | 'isColumns'>): number[] {
  const values = lines.flatMap((line) => line.values.filter((value) => value !== null))
  const least = isColumns ? 0 : Math.floor(Math.min(...values))
  const top = Math.max(...values)
  const highest = isColumns ? top || 1 : Math.max(Math.ceil(top), least + 1)
  return scaleLinear().domain([least, highest]).nice(4).ticks(4)
}

/** Index of the newest label with a value, if possible one that all lines have reached. */
export function lastKnown({ lines, labels }: Pick<ChartPlan, 'lines' | 'labels'>): number | undefined {
  const findLast = (of: 'every' | 'some') =>
    labels.findLastIndex((_, index) => lines.length > 0 && lines[of](({ values }) => typeof values[index] === 'number'))
  return [findLast('every'), findLast('some')].find((place) => place >= 0)
}
