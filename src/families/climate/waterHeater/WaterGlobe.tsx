/*
 * Draws a round picture with two translucent waves behind the children it is given. The caller
 * passes the colour, which getWaterColor can derive from a temperature, and the fill level. Both
 * waves start at the same height and slide in opposite directions, but only while the caller and
 * useMotion both allow it.
 */
import { observer } from 'mobx-react-lite'
import { memo, type ReactNode } from 'react'
import { Animated, View } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { createStyles } from '../../../core/look/createStyles'
import { Size } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { LtrView } from '../../../ui/small/LtrView'
import { useLoop } from '../../../ui/small/useLoop'
import { useMotion } from '../../../things/kits/appliance/useMotion'

const diameter = 420
/**
 * Ordered from cold to hot, with limits at 30, 42 and 58. A limit belongs to the warmer side, so
 * 42 already gets the third shade. A missing temperature counts as 0 and gets the first.
 */
const shades = ['#4FA3E8', '#F0B45A', '#EE8A3C', '#E5653F']
/** The colour for a water temperature, from blue to red. */
export const getWaterColor = (celsius = 0): string =>
  shades[celsius < 30 ? 0 : celsius < 42 ? 1 : celsius < 58 ? 2 : 3]!

/** The water, two waves long: it slides by one wave and starts again without a visible jump. */
const Wave = memo(function Wave({ color, opacity }: { color: string; opacity: number }) {
  // The drawing is 200 units wide and shown at twice the diameter, so one wave of 100 units is
  // exactly one diameter wide. Slides must cover that distance, or the restart would show.
  return (
    <Svg width={Size(2 * diameter)} height={Size(diameter)} viewBox="0 0 200 100">
      <Path d="M0 12 q25 -9 50 0 t50 0 t50 0 t50 0 V100 H0 Z" fill={color} fillOpacity={opacity} />
    </Svg>
  )
})

interface Props {
  color: string
  /** How far it is filled, from 0 to 1. */
  level: number
  isMoving: boolean
  children: ReactNode
}

/** A round picture of the water in the heater. */
export const WaterGlobe = observer(function WaterGlobe({ color, level, isMoving, children }: Props) {
  const styles = globeStyles.use()
  // The hook comes first in the condition, because after `isMoving` it would be skipped whenever
  // that is false, and hooks must run on each render.
  const mayMove = useMotion() && isMoving
  const [near, far] = [useLoop(mayMove, 5200), useLoop(mayMove, 8300)]
  // The fuller the globe, the smaller the offset from the top: level 0.66 gives 420 * 0.34, about
  // 143, before Size is applied.
  const top = Size(diameter * (1 - level))
  const getSlideStyle = (loop: Animated.Value, range: [number, number]) => ({
    position: 'absolute' as const,
    top,
    left: 0,
    transform: [{ translateX: loop.interpolate({ inputRange: [0, 1], outputRange: range.map((one) => Size(one)) }) }],
  })
  return (
    <LtrView style={[styles.globe, { borderColor: color }]}>
      <Animated.View aria-hidden style={getSlideStyle(far, [-diameter, 0])}>
        <Wave color={color} opacity={0.18} />
      </Animated.View>
      <Animated.View aria-hidden style={getSlideStyle(near, [0, -diameter])}>
        <Wave color={color} opacity={0.26} />
      </Animated.View>
      <View style={styles.centre}>{children}</View>
    </LtrView>
  )
})

const globeStyles = createStyles((colors) => ({
  globe: {
    width: Size(diameter),
    height: Size(diameter),
    borderWidth: Size(8),
    borderRadius: radius.round,
    overflow: 'hidden',
    backgroundColor: colors.appForegroundColor,
  },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Size(8), padding: Size(40) },
}))
