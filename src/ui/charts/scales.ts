import { type ScaleBand, scaleBand, type ScaleLinear, scaleLinear } from 'd3-scale'

/** One point of a series: its x label under the name that `xAxis.filed` gives, and its value; null leaves a gap. */
export type ChartPoint = Record<string, unknown> & { value?: number | null }

export interface ChartAxis<L> {
  /** Name of the property in which a point has its label. */
  filed?: string
  /** The labels of all places, in order. */
  labels: readonly L[]
  /** The labels that are written; by default all. */
  showSome?: readonly L[]
  /** Writes a label on the axis; by default the label itself. */
  write?(label: L): string
  /** Writes a label for screen readers; by default as `write`. */
  writeLong?(label: L): string
  hideLine?: boolean
  hideLabel?: boolean
  /** The unit, written at the end of the axis. */
  formatter?: string
}

export interface ChartData {
  size: readonly [width: number, height: number]
  xAxis: ChartAxis<string>
  yAxis: ChartAxis<string | number>
  /** One list of points, or one for each series. */
  data: readonly ChartPoint[] | readonly (readonly ChartPoint[])[]
}

/** Where the area of the values begins and ends inside a chart, or its margins, in points. */
export interface Frame {
  left: number
  right: number
  top: number
  bottom: number
}

/** The places of all values in a chart: see `plot`. */
export interface Plotted {
  x: ScaleBand<number>
  y: ScaleLinear<number, number>
  /** The values of each series by the index of their label. */
  series: (number | null)[][]
  frame: Frame
}

/** The series of a chart as a list, also if there is only one. */
export const seriesOf = ({ data }: Pick<ChartData, 'data'>): readonly (readonly ChartPoint[])[] =>
  (Array.isArray(data[0]) ? data : [data]) as readonly (readonly ChartPoint[])[]

/** Finds the place of every point: over its label, and at the height of its value. */
export function plot({ size: [width, height], xAxis, yAxis, data }: ChartData, margins: Frame): Plotted {
  const frame = {
    left: margins.left,
    right: width - margins.right,
    top: margins.top,
    bottom: height - margins.bottom,
  }
  const places = new Map(xAxis.labels.map((label, index) => [label, index]))
  const series = seriesOf({ data }).map((points) => {
    const values: (number | null)[] = xAxis.labels.map(() => null)
    points.forEach((point, index) => {
      const place = places.get(String(point[xAxis.filed ?? ''])) ?? index
      if (place in values) values[place] = point.value ?? null
    })
    return values
  })
  const ticks = yAxis.labels.map(Number)
  return {
    x: scaleBand<number>()
      .domain(xAxis.labels.map((_, index) => index))
      .range([frame.left, frame.right]),
    y: scaleLinear()
      .domain([ticks[0] ?? 0, ticks.at(-1) ?? 1])
      .range([frame.bottom, frame.top]),
    series,
    frame,
  }
}

/** Index of the label nearest to a finger. */
export function indexAt(at: number, x: ScaleBand<number>): number {
  const [from] = x.range()
  const last = x.domain().length - 1
  return Math.min(Math.max(Math.floor((at - from) / x.step()), 0), last)
}
