import { useEffect } from 'react'
import { useFocused } from '../../core/navigation/useFocused'
import { isAwake } from '../../core/session/isAwake'

const period = 10_000

/**
 * What the cloud keeps and nobody reports, asked every ten seconds while somebody has the page before them. For observers.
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
