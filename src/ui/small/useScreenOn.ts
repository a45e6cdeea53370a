import { useEffect } from 'react'
import { useFocused } from '../../core/navigation/useFocused'
import { keepAwake } from '../../native/services'

/** For what people watch or wait for without a touch: a phone that locks itself ends it. Behind another page nobody does. */
export function useScreenOn(isNeeded = true): void {
  const isWatched = useFocused() && isNeeded
  useEffect(() => (isWatched ? keepAwake() : undefined), [isWatched])
}
