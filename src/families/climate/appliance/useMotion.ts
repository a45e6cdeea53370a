/*
 * Decides whether pictures on a device's page may move, and provides a value that runs in a loop
 * while its flag is true. The permission combines the phone's setting for less motion, the focus
 * of the page and the state of the app.
 */
import { useEffect, useRef, useState } from 'react'
import { AccessibilityInfo, Animated, Easing } from 'react-native'
import { useFocused } from '../../../core/navigation/useFocused'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { useDetail } from '../../../things/detail/detailContext'
import { nativeDriver } from '../../../ui/small/nativeDriver'

function useLessMotion(): boolean {
  const [isWanted, setWanted] = useState(false)
  useEffect(() => {
    // The answer can arrive after the component has gone; then it is dropped.
    let isHere = true
    void AccessibilityInfo.isReduceMotionEnabled().then(
      (less) => isHere && setWanted(less),
      () => undefined,
    )
    const listening = AccessibilityInfo.addEventListener('reduceMotionChanged', setWanted)
    return () => {
      isHere = false
      listening?.remove()
    }
  }, [])
  return isWanted
}

/** Whether pictures may move: their page is in front, and nobody has asked the phone for less motion. Observers only. */
export function useMotion(): boolean {
  const { navigation } = useDetail()
  const isInFront = useFocused(navigation)
  const isAway = AppStateStore.appState === 'background' || AppStateStore.appState === 'inactive'
  // The hook stands first because `&&` may skip what follows, and React needs the same hooks in
  // every render.
  return !useLessMotion() && isInFront && !isAway
}

/** Runs from 0 to 1 again and again. */
export function useLoop(isMoving: boolean, duration: number): Animated.Value {
  const value = useRef(new Animated.Value(0)).current
  useEffect(() => {
    if (!isMoving) return
    const loop = Animated.loop(
      Animated.timing(value, { toValue: 1, duration, easing: Easing.linear, useNativeDriver: nativeDriver }),
    )
    // A stopped loop leaves the value midway, so a new one, also after a changed `duration`,
    // begins at 0.
    value.setValue(0)
    loop.start()
    return () => loop.stop()
  }, [value, isMoving, duration])
  return value
}
