import { type ReactNode, useEffect, useState } from 'react'
import { Animated } from 'react-native'
import { nativeDriver } from '../../../ui/small/nativeDriver'

const duration = 200
const distance = 16

/** Lets its content slide in from below, such as a device that has just been found. */
export function Appear({ children }: { children: ReactNode }) {
  const [shown] = useState(() => new Animated.Value(0))
  useEffect(() => {
    Animated.timing(shown, { toValue: 1, duration, useNativeDriver: nativeDriver }).start()
  }, [shown])
  const translateY = shown.interpolate({ inputRange: [0, 1], outputRange: [distance, 0] })
  return <Animated.View style={{ opacity: shown, transform: [{ translateY }] }}>{children}</Animated.View>
}
