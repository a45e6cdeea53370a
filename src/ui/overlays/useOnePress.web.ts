import { useEffect } from 'react'
import { startBehind } from '../../core/launch/firstPage'

/** The toolkit's buttons go by the browser's clicks. */
export function useOnePress(): void {
  useEffect(() => startBehind(async () => (await import('./dropSecondClicks')).dropSecondClicks), [])
}
