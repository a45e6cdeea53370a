/*
 * Draws a scene as a strip of its colours, twice as wide as the visible frame, which cuts off the
 * rest. `ScenePicture` turns speed and number of colours into a duration, and an effect drives one
 * animated value that either slides the strip or fades it. `Colors` is memoised, so the gradient
 * is not drawn again when only `isRunning` changes.
 */
import { memo, useEffect, useId, useRef } from 'react'
import { Animated, Easing } from 'react-native'
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg'
import { I18n } from '../../../core/texts/I18n'
import { LtrView } from '../../../ui/small/LtrView'
import { nativeDriver } from '../../../ui/small/nativeDriver'
import type { SceneLook } from './lightScenes'

interface Props extends Omit<SceneLook, 'icon'> {
  width: number
  height: number
  radius: number
  /** Animated; only the running scene is. */
  isRunning?: boolean
  /** The colours move in the other direction. */
  isReversed?: boolean
}

/** The scene's colours side by side, twice: the picture slides by one length and starts again without a visible jump. */
const Colors = memo(function Colors({ colors, transition, width, height }: Omit<Props, 'radius'>) {
  // Gives each picture its own gradient, as many can be on one page.
  const id = useId()
  // The first colour closes the strip at offset 1. Three colours give seven entries, 1/6 apart,
  // and the second half repeats the first. At least one colour is needed.
  const all = [...colors, ...colors, colors[0]!]
  const step = 1 / (2 * colors.length)
  const seam = 1e-4
  // For "jump" a second stop holds each colour until just before the next: with two colours, the
  // first has stops at 0 and 0.2499, the next starts at 0.25. The small gap also keeps the offsets
  // distinct, which serve as keys.
  const stops = all.flatMap((color, index): [number, string][] => {
    const from = index * step
    return transition === 'jump' && index < all.length - 1
      ? [
          [from, color],
          [from + step - seam, color],
        ]
      : [[from, color]]
  })
  return (
    <Svg width={2 * width} height={height} preserveAspectRatio="none">
      <Defs>
        <LinearGradient id={id} x1="0" x2="1" y1="0" y2="0">
          {stops.map(([offset, color]) => (
            <Stop key={offset} offset={offset} stopColor={color} />
          ))}
        </LinearGradient>
      </Defs>
      <Rect width={2 * width} height={height} fill={`url(#${id})`} />
    </Svg>
  )
})

/**
 * With four colours a round takes 12000 ms at speed 0, 6750 at 50 and 1500 at 100. Fewer colours
 * shorten it in proportion, but one counts as two.
 */
const maxDuration = 12_000
const minDuration = 1500
/** How long one round of the animation takes, in ms. */
const getDuration = (speed = 50, colors: number): number =>
  ((maxDuration - ((maxDuration - minDuration) * speed) / 100) * Math.max(colors, 2)) / 4

/** A scene drawn from its colours, in which they move as they do in the lamp. */
export function ScenePicture(props: Props) {
  const { colors, transition = 'steady', speed, width, height, radius, isRunning = false, isReversed } = props
  const progress = useRef(new Animated.Value(0)).current
  const duration = getDuration(speed, colors.length)
  const breathes = transition === 'breathing'
  const moves = isRunning && transition !== 'steady'
  useEffect(() => {
    if (!moves) return
    progress.setValue(0)
    const options = { duration, useNativeDriver: nativeDriver }
    // Goes to 1 and back to 0, each in half the duration, so that a breath lasts one full round.
    const breath = [1, 0].map((toValue) =>
      Animated.timing(progress, { ...options, toValue, duration: duration / 2, easing: Easing.inOut(Easing.sin) }),
    )
    const slide = Animated.timing(progress, { ...options, toValue: 1, easing: Easing.linear })
    const loop = Animated.loop(breathes ? Animated.sequence(breath) : slide)
    loop.start()
    // Also runs before a restart with new values, and puts the picture back to its starting look.
    return () => {
      loop.stop()
      progress.setValue(0)
    }
  }, [progress, moves, duration, breathes])

  // Left to right, the strip moves left by one width; either `isReversed` or a right-to-left
  // language turns this round, and both together cancel out. Both ends show the same colours, so
  // the loop has no jump.
  const way = Boolean(isReversed) === I18n.isRTL() ? [0, -width] : [-width, 0]
  const style = breathes
    ? { opacity: progress.interpolate({ inputRange: [0, 1], outputRange: [1, 0.35] }) }
    : { transform: [{ translateX: progress.interpolate({ inputRange: [0, 1], outputRange: way }) }] }
  return (
    <LtrView aria-hidden style={{ width, height, borderRadius: radius, overflow: 'hidden' }}>
      <Animated.View style={style}>
        <Colors {...{ colors, transition, width, height }} />
      </Animated.View>
    </LtrView>
  )
}
