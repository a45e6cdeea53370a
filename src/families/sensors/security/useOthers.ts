import { useCallback, useEffect, useRef, useState } from 'react'
import type { Thing } from '../../../things/model/Thing'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { GuardModes } from './guard'

/**
 * Loads the devices behind a hub that belong to another home, as they may be part of a guard mode, too. Save a mode only if
 * `areAllKnown()` returns true: otherwise it would lose these devices.
 */
export function useOthers({ findOthers }: GuardModes, hub: Thing) {
  const [others, setOthers] = useState<readonly Thing[]>([])
  const loading = useRef<Promise<boolean>>(undefined)
  const loadOthers = useCallback(
    () =>
      (loading.current ??= (findOthers?.(hub) ?? Promise.resolve([])).then(
        (things) => {
          setOthers(things)
          return true
        },
        () => {
          loading.current = undefined // the next try asks again
          return false
        },
      )),
    // oxlint-disable-next-line react/exhaustive-deps -- a reload of the home makes a new record of the same hub
    [findOthers, hub.deviceid],
  )
  useEffect(() => void loadOthers(), [loadOthers])
  const areAllKnown = async () => {
    const isKnown = await loadOthers()
    if (!isKnown) toast('SECURITY_OTHERS_UNKNOWN')
    return isKnown
  }
  return { others, areAllKnown }
}
