/*
 * Draws a turning ring, a switch and two check boxes, with their widths, gaps and radii worked out
 * as shares of one height. The marks don't keep whether they are on: the caller passes that in, so
 * a new state shows with the next render. The switch and the boxes share one set of styles for
 * their colours.
 */
import { useEffect, useRef } from 'react'
import { Animated, Easing, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { pale } from '../../core/look/surfaces'
import { Check } from '../icons'
import { Eased } from '../small/Eased'
import { nativeDriver } from '../small/nativeDriver'
import { getMirror } from './QXImage'

export interface MarkProps {
  /** Height of the mark. */
  size: number
  on?: boolean
  disabled?: boolean
  /** Shows a spinner in the thumb of a switch, as a change isn't confirmed yet. */
  busy?: boolean
}

/** A spinner of any size and colour, such as the one in the thumb of a switch. */
export function Ring({ size, color }: { size: number; color: string }) {
  const turn = useRef(new Animated.Value(0)).current
  useEffect(() => {
    // The loop has no end of its own, so the cleanup must stop it when the ring is removed.
    const loop = Animated.loop(
      Animated.timing(turn, { toValue: 1, duration: 800, easing: Easing.linear, useNativeDriver: nativeDriver }),
    )
    loop.start()
    return () => loop.stop()
  }, [turn])
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] })
  // The top side of this border is made transparent below. Without that gap, the turning of an
  // even circle couldn't be seen.
  const shape = { width: size, height: size, borderRadius: size / 2, borderWidth: size * 0.14, borderColor: color }
  return <Animated.View style={[shape, { borderTopColor: 'transparent', transform: [{ rotate }] }]} />
}

/** A switch; its thumb glides when `on` changes. */
export function Toggle({ size, on = false, disabled, busy }: MarkProps) {
  const styles = markStyles.use()
  // For a size of 54 the track is 104 wide, the gap 4.86 and the thumb 44.28, so the thumb glides
  // from 4.86 to 104 - 44.28 - 4.86 = 54.86.
  const width = (size * 104) / 54
  const gap = size * 0.09
  const thumb = size - 2 * gap
  const track = { width, height: size, borderRadius: size / 2 }
  const shape = { top: gap, width: thumb, height: thumb, borderRadius: thumb / 2 }
  return (
    <View style={[styles.toggle, track, getMirror(true), disabled && styles.disabled]}>
      <Eased opacity={+on} style={[styles.toggleOn, track]} />
      <Eased x={on ? width - thumb - gap : gap} style={[styles.thumb, shape]}>
        {busy && <Ring size={thumb * 0.68} color={styles.toggleOn.backgroundColor} />}
      </Eased>
    </View>
  )
}

/** Makes the square or the round check box. */
const tick =
  (isRound: boolean) =>
  ({ size, on, disabled }: MarkProps) => {
    const styles = markStyles.use()
    // Half the size as radius gives a circle; the square box of size 50 gets corners of 13.
    const shape = { width: size, height: size, borderRadius: isRound ? size / 2 : size * 0.26 }
    return (
      <View style={[styles.tick, shape, on && styles.tickOn, disabled && styles.disabled]}>
        {on && <Check size={size * 0.72} strokeWidth={3} color={styles.thumb.backgroundColor} />}
      </View>
    )
  }
export const TickBox = tick(false)
export const TickCircle = tick(true)

/**
 * Two colours are also read back out of these styles: the spinner takes that of `toggleOn`, and
 * the check in a box that of `thumb`. Both must keep a `backgroundColor`.
 */
const markStyles = createStyles((colors, scheme) => ({
  toggle: {
    backgroundColor: scheme === 'dark' ? '#3A4440' : '#C9D0CC',
    boxShadow: `inset 0 0 0 1.5px ${colors.controlColor}`,
  },
  toggleOn: { position: 'absolute', backgroundColor: colors.buttonBackgroundColor },
  thumb: {
    position: 'absolute',
    left: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.buttonTitleColor,
    boxShadow: '0 1px 3px rgba(0,0,0,0.2)',
  },
  tick: { alignItems: 'center', justifyContent: 'center', borderWidth: 1.5, borderColor: colors.controlColor },
  tickOn: { borderWidth: 0, backgroundColor: colors.buttonBackgroundColor },
  disabled: pale,
}))
