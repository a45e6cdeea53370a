import { useCallback } from 'react'
import { useFresh } from '../../../things/changes/useFresh'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { GuardModes } from './guard'

/**
 * Another phone may arm or disarm while the page is open, and each load of the home brings what was true when it began.
 * For observers, and for all other records of the cloud whose changes aren't reported.
 */
export function useFreshModes({ refresh }: Pick<GuardModes, 'refresh'>, thing: Thing): void {
  const ask = useCallback(() => refresh?.(thing).catch(() => undefined), [refresh, thing]) // the page says how old it is
  useFresh(refresh && ask, ThingsStore.thingsList)
}
