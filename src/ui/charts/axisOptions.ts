import { scaleLinear } from 'd3-scale'
import dayjs from 'dayjs'
import type { ChartPoint } from './scales'

export interface XAxisOptions {
  filed: string
  xLabels: string[]
  showSome: string[]
}

const written = 7

/** At most seven labels, evenly spread from the first on. */
const some = (labels: string[]): string[] => {
  const every = Math.ceil(labels.length / written)
  return labels.filter((_, index) => index % every === 0)
}

const daysOf = (month: number): string[] => {
  const first = dayjs()
    .month(month - 1)
    .startOf('month')
  return Array.from({ length: first.daysInMonth() }, (_, index) => first.date(index + 1).format('MM/DD'))
}

/** The x axis for the day columns of a month (1 to 12), or for the records of a period. */
export function columnXAxisOptions(period: number | readonly ChartPoint[]): XAxisOptions {
  const filed =
    typeof period === 'number' ? 'day' : (Object.keys(period[0] ?? {}).find((key) => key !== 'value') ?? 'day')
  const xLabels = typeof period === 'number' ? daysOf(period) : period.map((record) => String(record[filed]))
  return { filed, xLabels, showSome: some(xLabels) }
}

/** A y axis from 0 up to a round number above the highest record, and the records as columns. */
export function columnYAxisOptions<R extends ChartPoint>(records: readonly R[]) {
  const highest = Math.max(...records.map(({ value }) => value ?? 0), 0) || 1
  const ticks = scaleLinear().domain([0, highest]).nice(4).ticks(4)
  return {
    yLables: ticks,
    showSome: ticks,
    processedData: records.map((record) => ({ ...record, originValue: record.value })),
  }
}
