import { useEffect } from 'react'
import { useFocused } from '../../core/navigation/useFocused'
import { getReturnCount } from '../../core/session/returnCount'

const period = 10_000

/**
 * Calls `ask` every ten seconds while the page is in front, to read a record whose changes the cloud doesn't report. For
 * observers. `ask` must be the same function each time, and shouldn't tell the user of failures. If `since` changes, it is
 * called at once.
 */
export function useFresh(ask: (() => unknown) | undefined, since?: unknown): void {
  const isHere = useFocused() && getReturnCount()
  useEffect(() => {
    if (!ask || !isHere) return
    void ask()
    const timer = setInterval(ask, period)
    return () => clearInterval(timer)
  }, [ask, isHere, since])
}
