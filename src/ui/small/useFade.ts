import { useEffect, useRef } from 'react'
import { Animated } from 'react-native'
import { nativeDriver } from './nativeDriver'

/** From 0 to 1 and back as `isShown` changes; what has just appeared doesn't move. */
export function useFade(isShown: boolean, duration = 200): Animated.Value {
  const opacity = useRef(new Animated.Value(+isShown)).current
  const last = useRef(isShown)
  useEffect(() => {
    if (last.current === isShown) return
    last.current = isShown
    Animated.timing(opacity, { toValue: +isShown, duration, useNativeDriver: nativeDriver }).start()
  }, [opacity, isShown, duration])
  return opacity
}
