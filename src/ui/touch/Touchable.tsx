/*
 * Draws a pressable that fades on touch: one animated value runs from 0 at rest to 1 while
 * pressed, and the press handlers move it before they call the caller's own.
 */
import { useRef } from 'react'
import { Animated, Pressable, StyleSheet, type TouchableOpacity, type TouchableOpacityProps } from 'react-native'

const Fading = Animated.createAnimatedComponent(Pressable)
const fadeBackTime = 250

/** A `TouchableOpacity` that can be pressed while it is announced as disabled, to say why. The phone's own can't. */
export function Touchable({ activeOpacity = 0.2, style, delayPressIn, onPressIn, onPressOut, ...props }: Props) {
  const { opacity: rest = 1 } = StyleSheet.flatten(style) ?? {}
  const faded = useRef(new Animated.Value(0)).current
  const fade = (toValue: number, duration: number) =>
    Animated.timing(faded, { toValue, duration, useNativeDriver: true }).start()
  // At rest this is the opacity from `style`, or 1 without one. A control with 0.6 goes down to
  // 0.2 by default and back to 0.6.
  const opacity = faded.interpolate({ inputRange: [0, 1], outputRange: [Number(rest), activeOpacity] })
  return (
    <Fading
      {...props}
      unstable_pressDelay={delayPressIn}
      onPressIn={(event) => {
        fade(1, 0)
        onPressIn?.(event)
      }}
      onPressOut={(event) => {
        fade(0, fadeBackTime)
        onPressOut?.(event)
      }}
      style={[style, { opacity }]}
    />
  )
}
type Props = TouchableOpacityProps & { ref?: React.ComponentProps<typeof TouchableOpacity>['ref'] }
