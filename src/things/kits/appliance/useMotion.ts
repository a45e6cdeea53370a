import { useEffect, useState } from 'react'
import { AccessibilityInfo } from 'react-native'
import { useFocused } from '../../../core/navigation/useFocused'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { useDetail } from '../../detail/detailContext'

/** Whether the phone is set to reduce motion. */
function useLessMotion(): boolean {
  const [isWanted, setWanted] = useState(false)
  useEffect(() => {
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

/**
 * Whether pictures may be animated: their page is in front, and the phone isn't set to reduce motion. Use it in observers
 * only.
 */
export function useMotion(): boolean {
  const { navigation } = useDetail()
  const isInFront = useFocused(navigation)
  const isAway = AppStateStore.appState === 'background' || AppStateStore.appState === 'inactive'
  return !useLessMotion() && isInFront && !isAway
}
