/*
 * Draws the layers of a chart from one shared `plotted`: axes, labels, and the values as lines or
 * columns. `plot` has already made the scales and series, so a layer turns an index into a place
 * with `x` and a value with `y`, and the layers agree without knowing each other. `AxisLabels`
 * returns texts in the same coordinates; the others return SVG parts.
 */
import { curveMonotoneX, line } from 'd3-shape'
import { Text } from 'react-native'
import { Circle, G, Line, Path } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { Size } from '../../core/look/measures'
import { writeNumber } from '../../core/texts/I18n'
import { maxFontScale } from '../text/inPlace'
import type { ChartViewProps } from './ChartView'
import type { Plotted } from './scales'

export interface DrawingProps extends ChartViewProps {
  plotted: Plotted
  fontSize: number
}

export function Axes({ xAxis, yAxis, plotted }: DrawingProps) {
  const colors = getThemeColor(useQXColorScheme())
  const { left, right, top, bottom } = plotted.frame
  const axis = { stroke: colors.descColor, strokeOpacity: 0.4 }
  return (
    <G>
      {(yAxis.showSome ?? yAxis.labels).map((label) => {
        const at = plotted.y(Number(label))
        return <Line key={label} x1={left} x2={right} y1={at} y2={at} stroke={colors.separatorColor} />
      })}
      {!yAxis.hideLine && <Line x1={left} x2={left} y1={top} y2={bottom} {...axis} />}
      {!xAxis.hideLine && <Line x1={left} x2={right} y1={bottom} y2={bottom} {...axis} />}
    </G>
  )
}

/** The labels of both axes. They are texts above the drawing, so that they have the app's font. */
export function AxisLabels({ xAxis, yAxis, size, plotted, fontSize }: DrawingProps) {
  const colors = getThemeColor(useQXColorScheme())
  const { x, y, frame } = plotted
  // The line height is twice the 0.7 font sizes by which a y label is moved up, which centres it
  // on its grid line: at size 10, it is 14 high and moved up by 7.
  const text = { position: 'absolute', color: colors.descColor, fontSize, lineHeight: fontSize * 1.4 } as const
  // `right` counts from the right edge of the chart, so the labels end 6 points left of the axis,
  // whatever their length.
  const atY = { ...text, right: size[0] - frame.left + 6, textAlign: 'right' } as const
  const wanted = new Set(xAxis.showSome ?? xAxis.labels)
  const room = fontSize * 5
  // Centres a box of five font sizes on the band, which may be narrower than the box: at size 10,
  // a middle of 80 gives a left edge of 55.
  const placeOf = (index: number) => x(index)! + x.bandwidth() / 2 - room / 2
  return (
    <>
      {!yAxis.hideLabel &&
        (yAxis.showSome ?? yAxis.labels).map((label) => (
          <Text
            key={label}
            maxFontSizeMultiplier={maxFontScale}
            style={[atY, { top: y(Number(label)) - fontSize * 0.7 }]}
          >
            {yAxis.write?.(label) ?? writeNumber(label)}
          </Text>
        ))}
      {yAxis.formatter ? (
        <Text maxFontSizeMultiplier={maxFontScale} style={[atY, { top: 0 }]}>
          {yAxis.formatter}
        </Text>
      ) : null}
      {!xAxis.hideLabel &&
        xAxis.labels.map((label, index) =>
          label && wanted.has(label) ? (
            <Text
              key={index}
              maxFontSizeMultiplier={maxFontScale}
              style={[
                text,
                { left: placeOf(index), width: room, top: frame.bottom + fontSize * 0.6, textAlign: 'center' },
              ]}
            >
              {xAxis.write?.(label) ?? label}
            </Text>
          ) : null,
        )}
      {xAxis.formatter ? (
        <Text maxFontSizeMultiplier={maxFontScale} style={[text, { right: 0, bottom: 0 }]}>
          {xAxis.formatter}
        </Text>
      ) : null}
    </>
  )
}

/** Lines that break where a value is missing; a lone value is a dot. */
export function Lines({ style = {}, plotted }: DrawingProps) {
  const { x, y, series } = plotted
  const width = style.lineWidth ?? 2
  const middle = (index: number) => x(index)! + x.bandwidth() / 2
  // `defined` breaks the path at null, and `y` isn't asked for such points, hence the `!`. The
  // monotone curve doesn't swing beyond the values it joins.
  const path = line<number | null>()
    .defined((value) => value !== null)
    .x((_, index) => middle(index))
    .y((value) => y(value!))
    .curve(curveMonotoneX)
  return series.map((values, place) => {
    const color = style.lineColor?.[place] ?? style.lineColor?.[0]
    return (
      <G key={place}>
        <Path
          d={path(values) ?? ''}
          fill="none"
          stroke={color}
          strokeWidth={width}
          strokeLinecap="round"
          strokeLinejoin="round"
          strokeDasharray={style.dashed?.includes(place) ? [2 * width, 2.4 * width] : undefined}
        />
        {values.map((value, index) => {
          // Beyond both ends `values[next]` is undefined, so the first and last place can be lone
          // as well. A single point has no length to draw as a line and needs the circle.
          const isLone = value !== null && [index - 1, index + 1].every((next) => typeof values[next] !== 'number')
          return isLone && <Circle key={index} cx={middle(index)} cy={y(value)} r={1.5 * width} fill={color} />
        })}
      </G>
    )
  })
}

/**
 * Draws the first series alone; further ones are ignored.
 */
export function Columns({ style = {}, plotted }: DrawingProps) {
  const colors = getThemeColor(useQXColorScheme())
  const { x, y, series, frame } = plotted
  const {
    normalColor = colors.highLightTextColor,
    selectColor = normalColor,
    normalSelectColum,
  } = style.columnStyle ?? {}
  // The band limits the width, so that neighbouring columns can't overlap.
  const width = Math.min(style.columnStyle?.columnWidth ?? Size(12), x.bandwidth())
  return series[0]?.map((value, index) => {
    const top = y(value ?? 0)
    // The corners shrink with a low column: 12 wide and 3 high gives min(6, 4, 3) = 3. On an axis
    // from 0, a missing or zero value has no height and is not drawn.
    const round = Math.min(width / 2, 4, frame.bottom - top)
    if (!(round > 0)) return null
    const left = x(index)! + (x.bandwidth() - width) / 2
    // A quarter circle, completed below by its vertical part: up at the left corner, down at the
    // right one. With width 12 and radius 4, the flat top between them is 4 long.
    const corner = `a${round} ${round} 0 0 1 ${round}`
    return (
      <Path
        key={index}
        d={`M${left} ${frame.bottom}V${top + round}${corner} ${-round}h${width - 2 * round}${corner} ${round}V${frame.bottom}z`}
        fill={index === normalSelectColum ? selectColor : normalColor}
      />
    )
  })
}
