import { type ReactNode, useEffect, useState } from 'react'
import { Animated } from 'react-native'
import { nativeDriver } from '../../../ui/small/nativeDriver'

const duration = 200
const way = 16

/** What has just been found comes in from below. */
export function Appear({ children }: { children: ReactNode }) {
  const [shown] = useState(() => new Animated.Value(0))
  useEffect(() => {
    Animated.timing(shown, { toValue: 1, duration, useNativeDriver: nativeDriver }).start()
  }, [shown])
  const translateY = shown.interpolate({ inputRange: [0, 1], outputRange: [way, 0] })
  return <Animated.View style={{ opacity: shown, transform: [{ translateY }] }}>{children}</Animated.View>
}
