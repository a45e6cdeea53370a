import { useEffect } from 'react'
import { startBehind } from '../../core/launch/firstPage'

/**
 * Ignores the second half of a double click: see `isSecondHalf`. Needs no props, as buttons react to the clicks of the
 * browser.
 */
export function useOnePress(): void {
  useEffect(() => startBehind(async () => (await import('./dropSecondClicks')).dropSecondClicks), [])
}
