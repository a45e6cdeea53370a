import { useEffect } from 'react'
import { useFocused } from '../../core/navigation/useFocused'
import { keepAwake } from '../../native/services'

/** Keeps the phone from locking itself while this page is in front, for users who watch or wait without touching it. */
export function useScreenOn(isNeeded = true): void {
  const isWatched = useFocused() && isNeeded
  useEffect(() => (isWatched ? keepAwake() : undefined), [isWatched])
}
