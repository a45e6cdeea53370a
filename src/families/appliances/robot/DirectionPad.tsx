/*
 * Turns a thumb's position, arrow keys or a screen reader's swipes into directions for the robot.
 * Input arrives through `useDrag` on a clear view that covers the drawn pad, is read as a
 * direction and ends in `steer`, which passes on changes alone. `lastSent` holds the direction
 * passed on last, while the state and the tilt serve the drawing.
 */
import { useRef, useState } from 'react'
import { Animated, StyleSheet, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { Size } from '../../../core/look/measures'
import { pale } from '../../../core/look/surfaces'
import { radius } from '../../../core/look/type'
import { useFront } from '../../../core/navigation/useFront'
import { I18n } from '../../../core/texts/I18n'
import { ChevronDown, ChevronLeft, ChevronRight, ChevronUp } from '../../../ui/icons'
import { useDetail } from '../../../things/detail/detailContext'
import { useDrag } from '../../../ui/sliders/Drag'
import { LtrView } from '../../../ui/small/LtrView'
import { nativeDriver } from '../../../ui/small/nativeDriver'
import { shortRest, useHold } from '../../../ui/touch/useHold'
import type { Direction } from './protocol'

/**
 * Both the drawn field and `readDirection` scale this number with `Size`, so the touch zones fit
 * the pad; change it in one place only.
 */
const diameter = 420
/** The part of the pad's radius that belongs to the middle, where the robot stops. */
const innerPart = 0.36
const sides = [
  { direction: 'forward', icon: ChevronUp, edge: 'top' },
  { direction: 'left', icon: ChevronLeft, edge: 'left' },
  { direction: 'right', icon: ChevronRight, edge: 'right' },
  { direction: 'back', icon: ChevronDown, edge: 'bottom' },
] as const
/** How the pad tilts for each direction. */
const tilts: Record<Direction, { x: number; y: number }> = {
  forward: { x: 1, y: 0 },
  back: { x: -1, y: 0 },
  left: { x: 0, y: -1 },
  right: { x: 0, y: 1 },
  stop: { x: 0, y: 0 },
}

/** The direction at a point of the pad: "stop" in the middle and outside of it. */
function readDirection(x: number, y: number): Direction {
  // Points count from the top left corner. Subtracting half the width moves the origin to the
  // centre, with `down` growing towards the bottom.
  const half = Size(diameter) / 2
  const [right, down] = [x - half, y - half]
  const distance = Math.hypot(right, down)
  // With a half of 210 the middle reaches 75.6 far: a point 60 above the centre is "stop", one 90
  // above it goes on to be "forward".
  if (distance > half || distance < half * innerPart) return 'stop'
  // The larger offset decides, which cuts the pad into four sectors along its diagonals. An exact
  // diagonal counts as vertical: 100 right and 100 down gives "back".
  if (Math.abs(right) > Math.abs(down)) return right > 0 ? 'right' : 'left'
  return down > 0 ? 'back' : 'forward'
}
/** The direction of an arrow key, or of a screen reader's swipe. */
function readKeys(right: number, up: number): Direction {
  // Sideways goes first. At least one argument has to be other than zero, since two zeros would
  // read as "back".
  if (right) return right > 0 ? 'right' : 'left'
  return up > 0 ? 'forward' : 'back'
}

interface Props {
  /** The robot is off, so it can't be steered. */
  isResting: boolean
  /** Called for each new direction, and always with "stop" at the end: without that the robot would drive on. */
  onSteer(direction: Direction): void
}

/** Steers the robot while a thumb lies on it. Left is on the left in every language. */
export function DirectionPad({ isResting, onSteer }: Props) {
  const styles = padStyles.use()
  const [direction, setDirection] = useState<Direction>('stop')
  // A ref beside the state, because it changes at once: an event that comes before the next render
  // is still compared with the newest direction.
  const lastSent = useRef<Direction>('stop')
  // Created once and kept over renders, so a new spring starts from the tilt the pad has at that
  // moment.
  const [tilt] = useState(() => new Animated.ValueXY())

  const steer = (next: Direction) => {
    // A thumb that moves within one sector sends nothing new, and several causes of a stop still
    // give a single "stop".
    if (lastSent.current === next) return
    lastSent.current = next
    setDirection(next)
    Animated.spring(tilt, { toValue: tilts[next], speed: 30, bounciness: 6, useNativeDriver: nativeDriver }).start()
    onSteer(next)
  }
  const hold = useHold(() => steer('stop'))
  const drag = useDrag<Direction>('stop', {
    disabled: isResting,
    sideways: true,
    rest: shortRest,
    valueAt: ({ x, y }) => readDirection(x, y),
    stepped: (_, right, up) => readKeys(right, up),
    describe: () => ({ text: I18n.t('ROBOT_STEER_HINT') }),
    show: () => undefined,
    onStart(next) {
      // The hold begins before the first direction goes out, so its stop callback is in place by
      // the time the robot may move.
      hold.begin()
      steer(next)
    },
    onChange: steer,
    onEnd() {
      // The drag has a value of its own besides `lastSent`, so it's put back to "stop" as well.
      drag.set('stop')
      hold.end()
    },
  })
  // The first callback has nothing to start; the second stops the robot, and `steer` drops that if
  // it already stands.
  useFront(
    useDetail().navigation,
    () => undefined,
    () => steer('stop'),
  )

  // The values of `tilts` run from -1 to 1 and become up to 9 degrees: "right" has y 1, so the pad
  // turns 9 degrees about its vertical axis.
  const toAngle = (value: Animated.Value) => value.interpolate({ inputRange: [-1, 1], outputRange: ['-9deg', '9deg'] })
  // The grip lies beside the tilting view and not in it, so the tilt doesn't bend the surface on
  // which touches are read.
  return (
    <LtrView style={[styles.field, isResting && styles.resting]}>
      <Animated.View
        style={[
          styles.pad,
          { transform: [{ perspective: 700 }, { rotateX: toAngle(tilt.x) }, { rotateY: toAngle(tilt.y) }] },
        ]}
      >
        {sides.map(({ direction: side, icon: Icon, edge }) => (
          <View key={side} style={[styles.side, { [edge]: Size(18) }, side === direction && styles.pressed]}>
            <Icon size={Size(60)} color={(side === direction ? styles.pressedIcon : styles.icon).color as string} />
          </View>
        ))}
      </Animated.View>
      <View
        {...drag.grip}
        accessibilityLabel={I18n.t('ROBOT_STEER')}
        accessibilityState={{ disabled: isResting }}
        style={[styles.grip, drag.gripStyle]}
      />
    </LtrView>
  )
}

const padStyles = createStyles((colors) => ({
  field: { width: Size(diameter), height: Size(diameter) },
  resting: pale,
  pad: {
    width: '100%',
    height: '100%',
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.veilColor,
    borderWidth: 1,
    borderColor: colors.borderColor,
  },
  grip: { ...StyleSheet.absoluteFill, borderRadius: radius.round },
  side: {
    position: 'absolute',
    width: Size(96),
    height: Size(96),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  pressed: { backgroundColor: colors.cardLitBackgroundColor },
  icon: { color: colors.textColor },
  pressedIcon: { color: colors.highLightTextColor },
}))
