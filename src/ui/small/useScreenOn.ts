import { useEffect } from 'react'
import { useFocused } from '../../core/navigation/useFocused'
import { keepAwake } from '../../native/services'

/** Keeps the phone from locking itself while the user watches or waits without a touch; not behind another page. */
export function useScreenOn(isNeeded = true): void {
  const isWatched = useFocused() && isNeeded
  useEffect(() => (isWatched ? keepAwake() : undefined), [isWatched])
}
