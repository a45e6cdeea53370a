/*
 * Draws rising mist from a few soft round puffs that all read one looping value. Each puff is
 * shifted by its own `ahead`, so a single animation gives many different phases. Strength sets how
 * many puffs there are (five at 1, seven at 2, nine at 3), how high they rise and how long a round
 * takes.
 */
import { memo, useId } from 'react'
import { Animated } from 'react-native'
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg'
import { useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { LtrView } from '../../../ui/small/LtrView'
import { useFade } from '../../../ui/small/useFade'
import { useLoop } from '../../../ui/small/useLoop'

const colors = { light: '#8FBEE0', dark: '#C4E2F5' }
const steps = 24
/** For each puff: its start beside the middle, and how far it is ahead of the loop. */
const puffs = [
  { aside: 0, ahead: 0 },
  { aside: -0.1, ahead: 13 },
  { aside: 0.11, ahead: 6 },
  { aside: -0.05, ahead: 19 },
  { aside: 0.05, ahead: 10 },
  { aside: -0.13, ahead: 3 },
  { aside: 0.14, ahead: 16 },
  { aside: -0.02, ahead: 22 },
  { aside: 0.08, ahead: 8 },
]

/** Animates one property of a puff: `curve` gives its value for each part of the way, from 0 to 1. */
function animatePuff(loop: Animated.Value, ahead: number, curve: (way: number) => number) {
  // Both ends are included, which makes 25 places. Step 24 gives the same value as step 0, so the
  // loop starts again without a jump.
  const places = Array.from({ length: steps + 1 }, (_, step) => step)
  // With `ahead` 13 a puff starts at 13/23 of its way, reaches 1 at step 10 and is back at 0 at
  // step 11. That fall to the bottom isn't seen, as the opacity curve is 0 at both ends.
  return loop.interpolate({
    inputRange: places.map((step) => step / steps),
    outputRange: places.map((step) => curve(((step + ahead) % steps) / (steps - 1))),
  })
}

/**
 * Both props are plain values that don't depend on the strength, so a change of gear doesn't draw
 * the gradients again.
 */
const Puff = memo(function Puff({ size, color }: { size: number; color: string }) {
  // Each gradient needs an id of its own, as puffs can share one document on the web.
  const id = useId()
  return (
    <Svg width={size} height={size} viewBox="0 0 100 100">
      <Defs>
        <RadialGradient id={id}>
          <Stop offset="0" stopColor={color} stopOpacity={0.75} />
          <Stop offset="0.5" stopColor={color} stopOpacity={0.35} />
          <Stop offset="1" stopColor={color} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Circle cx={50} cy={50} r={50} fill={`url(#${id})`} />
    </Svg>
  )
})

interface Props {
  /** From 0, no mist, to 3, the most. */
  strength: number
  isMoving: boolean
  width: number
}

/** Drawn mist that rises from the middle of its lower edge, more and faster with each gear. */
export function Mist({ strength, isMoving, width }: Props) {
  // A round takes 6100 ms at strength 1 and 3100 ms at strength 3.
  const loop = useLoop(isMoving && strength > 0, 7600 - 1500 * strength)
  // Five puffs are still rendered at strength 0, so there is something to see while the opacity
  // falls.
  const opacity = useFade(strength > 0, 900)
  const color = colors[useQXColorScheme()]
  const size = width * 0.42
  // Grows from 0.54 of the width at strength 1 to 0.78 at strength 3. It is also how far the puffs
  // rise.
  const height = width * (0.42 + 0.12 * strength)
  return (
    <Animated.View aria-hidden style={{ width, height, opacity, pointerEvents: 'none' }}>
      <LtrView style={{ flex: 1 }}>
        {puffs.slice(0, 3 + 2 * Math.max(1, strength)).map(({ aside, ahead }) => (
          <Animated.View
            key={ahead}
            style={{
              position: 'absolute',
              bottom: -size / 2,
              left: width / 2 - size / 2,
              opacity: animatePuff(loop, ahead, (way) => Math.sin(Math.PI * way)),
              transform: [
                { translateX: animatePuff(loop, ahead, (way) => aside * width * (0.4 + 1.6 * way)) },
                { translateY: animatePuff(loop, ahead, (way) => -way * height) },
                { scale: animatePuff(loop, ahead, (way) => 0.35 + 0.75 * way) },
              ],
            }}
          >
            <Puff size={size} color={color} />
          </Animated.View>
        ))}
      </LtrView>
    </Animated.View>
  )
}
