/*
 * Fades between page colours: the root view keeps the old colour while a layer in the new one
 * becomes opaque above it and beneath the children.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { Animated, StyleSheet, View } from 'react-native'
import { nativeDriver } from '../../ui/small/nativeDriver'

const duration = 220

/** Gives a whole page its colour. A new colour fades in over the old one. */
export function PageBackground({ color, children }: { color: string; children: ReactNode }) {
  const [below, setBelow] = useState(color)
  const cover = useRef(new Animated.Value(1)).current
  useEffect(() => {
    cover.setValue(0)
    // A fade cut short by a newer colour reports `finished` as false, so `below` keeps the last
    // colour that was fully shown.
    Animated.timing(cover, { toValue: 1, duration, useNativeDriver: nativeDriver }).start(
      ({ finished }) => finished && setBelow(color),
    )
  }, [color, cover])
  return (
    <View style={[styles.page, { backgroundColor: below }]}>
      <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: color, opacity: cover }]} />
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ page: { flex: 1 } })
