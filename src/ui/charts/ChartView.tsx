import { observable, runInAction } from 'mobx'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import Svg from 'react-native-svg'
import { getFontSize } from '../../core/look/measures'
import { I18n, writeNumber } from '../../core/texts/I18n'
import { maxTapDistance, useDrag } from '../sliders/Drag'
import { clamp } from '../sliders/steps'
import { Axes, AxisLabels, Columns, Lines } from './drawings'
import { type ChartData, indexAt, plot } from './scales'
import { Touched } from './Touched'

export interface ChartViewProps extends ChartData {
  style?: {
    axisFontSize?: number
    /** One for each series: with it the chart draws lines, without it columns. */
    lineColor?: readonly string[]
    lineWidth?: number
    /** Indexes of the series whose lines are dashed. */
    dashed?: readonly number[]
    columnStyle?: {
      normalColor?: string
      selectColor?: string
      columnWidth?: number
      /** Index of the column in `selectColor`. */
      normalSelectColum?: number
    }
    /** Room for the labels at the y axis. */
    yAxisLabelDistance?: number
  }
  touchesCallback?: {
    touchesMoved?(index: number): void
    /** A short touch that didn't move. */
    tapped?(): void
  }
  accessibilityLabel?: string
  /**
   * What screen readers say for a value of this line: with its name and unit, as a number alone could mean anything.
   */
  describeValue?(value: number | null | undefined, line: number): string
}

const hideLineAfter = 3000 // ms after the finger has left
const maxTapTime = 300 // ms

/** Columns or lines over labelled axes. The caller shows above it what is under the finger: see `ChartCard`. */
export function ChartView(props: ChartViewProps) {
  const { size, xAxis, yAxis, style = {} } = props
  const fontSize = style.axisFontSize ?? getFontSize(20)
  const plotted = plot(props, {
    left: yAxis.hideLabel ? 4 : (style.yAxisLabelDistance ?? 35),
    right: 8,
    top: fontSize * (yAxis.formatter ? 2.4 : 1),
    bottom: (xAxis.hideLabel ? 4 : fontSize * 2.2) + (xAxis.formatter ? fontSize * 1.4 : 0),
  })
  const [touched] = useState(() => observable.box<number>())
  const setTouched = (index?: number) => runInAction(() => touched.set(index))
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  const hideLater = () => void (timer.current = setTimeout(setTouched, hideLineAfter))

  const down = useRef({ x: 0, y: 0, at: 0 })
  const last = xAxis.labels.length - 1
  const drag = useDrag<number>(style.columnStyle?.normalSelectColum ?? last, {
    sideways: true,
    onlyShows: true,
    onTouch(type, { x, y }) {
      clearTimeout(timer.current)
      if (type === 'TOUCH_DOWN') {
        drag.reported = undefined // a second touch on the same place counts
        down.current = { x, y, at: drag.touchedAt }
      }
      const { current: start } = down
      const isTap = drag.touchedAt - start.at < maxTapTime && Math.hypot(x - start.x, y - start.y) < maxTapDistance
      if (type === 'TOUCH_UP' && isTap) props.touchesCallback?.tapped?.()
    },
    valueAt: ({ x }) => indexAt(x, plotted.x),
    stepped: (index, right, up) => clamp(index + right + up, 0, last),
    describe(index) {
      const { labels, writeLong = xAxis.write } = xAxis
      const place = labels[index] ?? ''
      const { describeValue = (value) => writeNumber(value ?? '--') } = props
      const values = plotted.series.map((all, line) => describeValue(all[index], line))
      return { now: index, text: [writeLong?.(place) ?? place, ...values].join(', ') }
    },
    show: () => undefined,
    onChange(index) {
      setTouched(index)
      props.touchesCallback?.touchesMoved?.(index)
    },
    onEnd: hideLater,
    onNothing: hideLater,
  })
  const drawing = { ...props, plotted, fontSize }
  return (
    <View
      {...drag.grip}
      accessibilityLabel={props.accessibilityLabel ?? I18n.t('STEP_VALUE')}
      style={[drag.gripStyle, { width: size[0], height: size[1] }]}
    >
      <Svg width={size[0]} height={size[1]}>
        <Axes {...drawing} />
        {style.lineColor ? <Lines {...drawing} /> : <Columns {...drawing} />}
      </Svg>
      <AxisLabels {...drawing} />
      {style.lineColor && <Touched {...drawing} index={touched} />}
    </View>
  )
}
