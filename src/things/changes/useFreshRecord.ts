import { useCallback } from 'react'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { useFresh } from './useFresh'

/** A device's record whose changes the cloud doesn't report, such as a hub's modes or a panel's periods. */
interface Source {
  refresh?(thing: Thing): Promise<unknown>
}

/** Reads a device's record again and again while its page is open, as other phones may change it. For observers. */
export function useFreshRecord({ refresh }: Source, thing: Thing): void {
  const ask = useCallback(() => refresh?.(thing).catch(() => undefined), [refresh, thing]) // the page keeps what it has
  useFresh(refresh && ask, ThingsStore.thingsList)
}
