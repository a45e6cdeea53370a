/*
 * Draws a value as an arc in a ring that is open on one side, with the children centred on top. A
 * thin track runs from `min` to `max`, and a thicker arc from `min` to the value lies over it.
 * Both come from `getArc` with the same circle and angles, so they stay aligned.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { createStyles } from '../../../core/look/createStyles'
import { Size } from '../../../core/look/measures'
import { angleOf, onCircle } from '../../../ui/sliders/circle'

interface Props {
  min: number
  max: number
  /** A value beyond the ends is drawn at the end; without a value the ring is empty. */
  value: number | undefined
  color?: string
  children: ReactNode
}

const gap = 36 // degrees that the ring leaves open, as on `Dial`
/**
 * The middle of the 200 by 200 view box. A radius of 90 leaves 10 units at each side, enough for
 * half of the thickest line, 4.5.
 */
const centre = { x: 100, y: 100 }
const ringRadius = 90

/** A ring that shows a value, and can't be dragged. */
export function Gauge({ min, max, value, color, children }: Props) {
  const styles = gaugeStyles.use()
  const fill = color ?? (styles.fill.color as string)
  const getPoint = (one: number) => onCircle(centre, ringRadius, angleOf(one, { gap, min, max, step: 1 }))
  const getArc = (to: number) => {
    const [start, end] = [getPoint(min), getPoint(to)]
    // Two points on a circle are joined by a short and a long arc, and SVG needs to be told which.
    // The whole track covers 360 - 36 = 324 degrees and needs the long one; an arc of 162 degrees
    // needs the short one.
    const isLarge = angleOf(to, { gap, min, max, step: 1 }) - angleOf(min, { gap, min, max, step: 1 }) > 180
    return `M${start.x} ${start.y}A${ringRadius} ${ringRadius} 0 ${Number(isLarge)} 1 ${end.x} ${end.y}`
  }
  const line = { fill: 'none', strokeLinecap: 'round' } as const
  return (
    <View style={styles.gauge}>
      <Svg width="100%" height="100%" viewBox="0 0 200 200" aria-hidden>
        <Path d={getArc(max)} {...line} stroke={styles.rest.color as string} strokeWidth={3} />
        {value !== undefined && value > min && <Path d={getArc(value)} {...line} stroke={fill} strokeWidth={9} />}
      </Svg>
      <View style={styles.centre}>{children}</View>
    </View>
  )
}

const gaugeStyles = createStyles((colors) => ({
  gauge: { width: Size(440), height: Size(440) },
  centre: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  rest: { color: colors.controlColor },
  fill: { color: colors.highLightTextColor },
}))
