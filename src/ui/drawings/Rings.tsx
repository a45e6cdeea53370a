import type { ReactNode } from 'react'
import { Animated, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { useIsLow } from '../../core/look/useIsLow'
import { useLoop } from '../small/useLoop'

const defaultSize = 300
/** How far each ring is ahead of the innermost one, as a part of the loop. */
const leads = [0, 1 / 3, 2 / 3]
const maxScale = 1.9
/** The scale on a phone held sideways, where the text beside the disc needs room. */
const lowScale = 0.5
/** Animates the size or opacity of a ring. `ahead` shifts it within the loop, so that the rings follow one another. */
function animateRing(loop: Animated.Value, ahead: number, from: number, to: number) {
  const start = from + (to - from) * ahead
  if (!ahead) return loop.interpolate({ inputRange: [0, 1], outputRange: [from, to] })
  return loop.interpolate({ inputRange: [0, 1 - ahead, 1 - ahead + 0.0001, 1], outputRange: [start, to, from, start] })
}

interface Props {
  /** The colour of the rings. */
  color: string
  /** The colour of the disc. */
  tint: string
  isMoving: boolean
  /** Size of the disc. */
  size?: number
  children: ReactNode
}
/** A large disc for the state of a device. Rings spread from it while the device notices something. */
export function Rings({ color, tint, isMoving, size = defaultSize, children }: Props) {
  const styles = ringStyles.use()
  const loop = useLoop(isMoving, 3600)
  const disc = { width: Size(size), height: Size(size) }
  const side = Size(size * 1.7)
  const low = useIsLow() && { transform: [{ scale: lowScale }], margin: (-side * (1 - lowScale)) / 2 }
  return (
    <View style={[styles.field, { width: side, height: side }, low]}>
      {leads.map((ahead) => (
        <Animated.View
          key={ahead}
          style={[
            styles.ring,
            disc,
            { borderColor: color },
            isMoving
              ? {
                  opacity: animateRing(loop, ahead, 0.5, 0),
                  transform: [{ scale: animateRing(loop, ahead, 1, maxScale) }],
                }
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
