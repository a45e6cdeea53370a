import { useEffect, useRef } from 'react'
import { Animated } from 'react-native'
import { nativeDriver } from './nativeDriver'

/** An animated value that moves to each new `toValue`. The first one counts at once. */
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

/** An animated value that moves to 1 when something is shown, and back to 0. */
export const useFade = (isShown: boolean, duration = 200): Animated.Value => useEased(+isShown, duration)
