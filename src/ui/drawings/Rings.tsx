import type { ReactNode } from 'react'
import { Animated, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { useIsLow } from '../../core/look/useIsLow'
import { useLoop } from '../small/useLoop'

const usual = 300
const places = [0, 1 / 3, 2 / 3]
const widest = 1.9
/** Sideways, what it says must have room beside it. */
const lowScale = 0.5
/** Where a ring is that runs ahead of the loop by `ahead`. */
function follow(loop: Animated.Value, ahead: number, from: number, to: number) {
  const start = from + (to - from) * ahead
  if (!ahead) return loop.interpolate({ inputRange: [0, 1], outputRange: [from, to] })
  return loop.interpolate({ inputRange: [0, 1 - ahead, 1 - ahead + 0.0001, 1], outputRange: [start, to, from, start] })
}

interface Props {
  color: string
  tint: string
  isMoving: boolean
  /** Of the disc. */
  size?: number
  children: ReactNode
}
/** A disc that can be seen across the room; rings spread from it while a device notices something. */
export function Rings({ color, tint, isMoving, size = usual, children }: Props) {
  const styles = ringStyles.use()
  const loop = useLoop(isMoving, 3600)
  const disc = { width: Size(size), height: Size(size) }
  const side = Size(size * 1.7)
  const low = useIsLow() && { transform: [{ scale: lowScale }], margin: (-side * (1 - lowScale)) / 2 }
  return (
    <View style={[styles.field, { width: side, height: side }, low]}>
      {places.map((ahead) => (
        <Animated.View
          key={ahead}
          style={[
            styles.ring,
            disc,
            { borderColor: color },
            isMoving
              ? { opacity: follow(loop, ahead, 0.5, 0), transform: [{ scale: follow(loop, ahead, 1, widest) }] }
              : { opacity: 0.14, transform: [{ scale: 1 + ahead * 0.75 }] },
          ]}
        />
      ))}
      <View style={[styles.disc, disc, { backgroundColor: tint }]}>{children}</View>
    </View>
  )
}

const ringStyles = createStyles(() => ({
  field: { alignItems: 'center', justifyContent: 'center' },
  ring: {
    position: 'absolute',
    borderWidth: 2,
    borderRadius: radius.round,
  },
  disc: {
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
}))
