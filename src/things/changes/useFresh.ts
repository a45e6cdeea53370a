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
  /** 0 while nobody looks, another number after each return. */
  const visit = useFocused() && getReturnCount()
  useEffect(() => {
    if (!ask || !visit) return
    void ask()
    const timer = setInterval(ask, period)
    return () => clearInterval(timer)
  }, [ask, visit, since])
}
