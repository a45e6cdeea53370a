import { useEffect } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { useFocused } from '../../../core/navigation/useFocused'
import { isAwake } from '../../../core/session/isAwake'
import type { Thing } from '../../../things/model/Thing'
import type { GuardModes } from './guard'

const period = 10_000

/**
 * Somebody else may arm or disarm while the page is open, and each load of the home brings what was true when it began.
 * For observers, and for whatever else the cloud keeps and nobody reports.
 */
export function useFreshModes(
  { refresh }: Pick<GuardModes, 'refresh'>,
  thing: Thing,
  navigation: ScreenNavigation,
): void {
  const isInFront = useFocused(navigation)
  const isHere = isInFront && isAwake()
  useEffect(() => {
    if (!refresh || !isHere) return
    const ask = () => void refresh(thing).catch(() => undefined) // the page says how old its state is
    ask()
    const timer = setInterval(ask, period)
    return () => clearInterval(timer)
  }, [refresh, thing, isHere])
}
