import { useEffect, useRef } from 'react'
import { Animated } from 'react-native'
import { nativeDriver } from './nativeDriver'

/** Animates to each new value. The first one is there at once. */
export function useEased(toValue: number, duration: number): Animated.Value {
  const value = useRef(new Animated.Value(toValue)).current
  const last = useRef(toValue)
  useEffect(() => {
    if (last.current === toValue) return
    last.current = toValue
    Animated.timing(value, { toValue, duration, useNativeDriver: nativeDriver }).start()
  }, [value, toValue, duration])
  return value
}

/** From 0 to 1 and back as `isShown` changes. */
export const useFade = (isShown: boolean, duration = 200): Animated.Value => useEased(+isShown, duration)
