/*
 * Draws a disc around its children, with three rings behind it that share one looping value.
 * `useLoop` moves that value from 0 to 1, and `follow` turns it into the scale and opacity of a
 * ring, shifted by its share of the cycle. At rest the rings stand still at three fixed sizes.
 */
import { type ReactNode, useEffect, useRef } from 'react'
import { Animated, Easing, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { Size } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { nativeDriver } from '../../../ui/small/nativeDriver'

/** Runs from 0 to 1 again and again, and rests at 0. */
export function useLoop(isMoving: boolean, duration: number): Animated.Value {
  const value = useRef(new Animated.Value(0)).current
  useEffect(() => {
    // A stopped loop can leave the value in mid-run, so it is set back before the early return;
    // resting at 0 depends on this order.
    value.setValue(0)
    if (!isMoving) return undefined
    const loop = Animated.loop(
      Animated.timing(value, { toValue: 1, duration, easing: Easing.linear, useNativeDriver: nativeDriver }),
    )
    loop.start()
    return () => loop.stop()
  }, [value, isMoving, duration])
  return value
}

const disc = 300
const places = [0, 1 / 3, 2 / 3]
const widest = 1.9
/** Where a ring is that runs ahead of the loop by `ahead`. */
function follow(loop: Animated.Value, ahead: number, from: number, to: number) {
  // The ring's place when the loop is at 0: from 1 to 1.9 with a lead of 1/3, that is 1.3.
  const start = from + (to - from) * ahead
  // Without a lead the input range below would be 0, 1, 1.0001, 1, which doesn't ascend as
  // `interpolate` requires.
  if (!ahead) return loop.interpolate({ inputRange: [0, 1], outputRange: [from, to] })
  // With a lead of 1/3 the scale grows from 1.3 to 1.9 until 2/3 of the run, drops to 1 within
  // 0.0001, and is back at 1.3 at the end. The next run starts there, so no seam shows, and the
  // drop happens while the opacity is at 0.
  return loop.interpolate({ inputRange: [0, 1 - ahead, 1 - ahead + 0.0001, 1], outputRange: [start, to, from, start] })
}

interface Props {
  color: string
  tint: string
  isMoving: boolean
  children: ReactNode
}
/** A disc that can be seen across the room; rings spread from it while the sensor notices something. */
export function Rings({ color, tint, isMoving, children }: Props) {
  const styles = ringStyles.use()
  // In milliseconds: with three rings a third apart, one leaves the disc every 1.2 seconds.
  const loop = useLoop(isMoving, 3600)
  return (
    <View style={styles.field}>
      {places.map((ahead) => (
        <Animated.View
          key={ahead}
          style={[
            styles.ring,
            { borderColor: color },
            isMoving
              ? { opacity: follow(loop, ahead, 0.5, 0), transform: [{ scale: follow(loop, ahead, 1, widest) }] }
              : { opacity: 0.14, transform: [{ scale: 1 + ahead * 0.75 }] },
          ]}
        />
      ))}
      <View style={[styles.disc, { backgroundColor: tint }]}>{children}</View>
    </View>
  )
}

const ringStyles = createStyles(() => ({
  field: { width: Size(disc * 1.7), height: Size(disc * 1.7), alignItems: 'center', justifyContent: 'center' },
  ring: {
    position: 'absolute',
    width: Size(disc),
    height: Size(disc),
    borderWidth: 2,
    borderRadius: radius.round,
  },
  disc: {
    width: Size(disc),
    height: Size(disc),
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
}))
