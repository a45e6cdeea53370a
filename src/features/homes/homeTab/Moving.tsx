import { useLayoutEffect, useState } from 'react'
import { Animated } from 'react-native'
import { nativeDriver } from '../../../ui/small/nativeDriver'
import { duration, type MovingProps } from './places'

/** Slides a thing of the home's list into its new place after a change of the list, or fades it in. */
export function Moving({ id, index, columns, places, style, children }: MovingProps) {
  const [{ x, y, opacity }] = useState(() => ({
    x: new Animated.Value(0),
    y: new Animated.Value(0),
    opacity: new Animated.Value(1),
  }))
  useLayoutEffect(() => {
    const way = places.findOffset({ id, index, columns })
    if (!way) return
    x.setValue(way.x)
    y.setValue(way.y)
    opacity.setValue(0)
    const animate = (value: Animated.Value, toValue: number) =>
      Animated.timing(value, { toValue, duration, useNativeDriver: nativeDriver })
    Animated.parallel([animate(x, 0), animate(y, 0), animate(opacity, 1)]).start()
  }, [id, index, columns, places, x, y, opacity])
  return (
    <Animated.View style={[style, { opacity, transform: [{ translateX: x }, { translateY: y }] }]}>
      {children}
    </Animated.View>
  )
}
