import { useEffect, useRef } from 'react'
import { Animated, Easing } from 'react-native'
import { nativeDriver } from './nativeDriver'

/** An animated value that runs from 0 to 1 again and again while `isMoving`, and otherwise stays at 0. */
export function useLoop(isMoving: boolean, duration: number): Animated.Value {
  const value = useRef(new Animated.Value(0)).current
  useEffect(() => {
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
