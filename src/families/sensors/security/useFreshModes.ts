import { useCallback } from 'react'
import { useFresh } from '../../../things/changes/useFresh'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { GuardModes } from './guard'

/**
 * Reads a hub's modes, or a panel's periods, again and again while their page is open, as the cloud doesn't report what
 * other phones change. For observers.
 */
export function useFreshModes({ refresh }: Pick<GuardModes, 'refresh'>, thing: Thing): void {
  const ask = useCallback(() => refresh?.(thing).catch(() => undefined), [refresh, thing]) // the page says how old it is
  useFresh(refresh && ask, ThingsStore.thingsList)
}
