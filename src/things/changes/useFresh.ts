import { useEffect } from 'react'
import { useFocused } from '../../core/navigation/useFocused'
import { isAwake } from '../../core/session/isAwake'

const period = 10_000

/**
 * Asks the cloud every ten seconds, while the page is in front, for a record of which no reports come. For observers.
 * `ask` is the same function with each drawing, and tells no failure: the page says how old its state is. Another `since`
 * (the home's list, which each load makes anew) makes it ask at once.
 */
export function useFresh(ask: (() => unknown) | undefined, since?: unknown): void {
  const isHere = useFocused() && isAwake()
  useEffect(() => {
    if (!ask || !isHere) return
    void ask()
    const timer = setInterval(ask, period)
    return () => clearInterval(timer)
  }, [ask, isHere, since])
}
