/*
 * Makes a view slide from its old place to its new one: after each render the measured top is
 * compared with the remembered one, and the difference becomes a vertical shift that runs back to
 * zero.
 */
import { useEffect, useLayoutEffect, useRef } from 'react'
import { Animated, Easing, type View } from 'react-native'
import { nativeDriver } from '../../../ui/small/nativeDriver'

interface Measured {
  offsetTop?: number
}
const duration = 240

/** What has moved within its list glides to its new place, wherever the list is scrolled to. */
export function useGlide() {
  const view = useRef<View>(null)
  const last = useRef<number>(undefined)
  const shift = useRef(new Animated.Value(0)).current
  useLayoutEffect(() => {
    const top = (view.current as Measured | null)?.offsetTop
    const before = last.current
    last.current = top
    if (top === undefined || before === undefined || top === before) return
    // A view that went from 100 to 160 starts at -60, where it was before.
    shift.setValue(before - top)
    Animated.timing(shift, {
      toValue: 0,
      duration,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: nativeDriver,
    }).start()
  })
  useEffect(() => () => shift.stopAnimation(), [shift])
  return { view, style: { transform: [{ translateY: shift }] } }
}
