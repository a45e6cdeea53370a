import { useRef } from 'react'
import { Animated, Pressable, StyleSheet, type TouchableOpacity, type TouchableOpacityProps } from 'react-native'

const Fading = Animated.createAnimatedComponent(Pressable)
const comesBackIn = 250

/**
 * A phone's own `TouchableOpacity` takes no press while it is announced as disabled; ours does, to say why. It fades in the
 * same way.
 */
export function Touchable({ activeOpacity = 0.2, style, delayPressIn, onPressIn, onPressOut, ...props }: Props) {
  const { opacity: rest = 1 } = StyleSheet.flatten(style) ?? {}
  const faded = useRef(new Animated.Value(0)).current
  const fade = (toValue: number, duration: number) =>
    Animated.timing(faded, { toValue, duration, useNativeDriver: true }).start()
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
        fade(0, comesBackIn)
        onPressOut?.(event)
      }}
      style={[style, { opacity }]}
    />
  )
}
type Props = TouchableOpacityProps & { ref?: React.ComponentProps<typeof TouchableOpacity>['ref'] }
