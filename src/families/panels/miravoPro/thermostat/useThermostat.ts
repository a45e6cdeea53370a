import { useState } from 'react'
import { isSame } from '../../../../things/changes/mergeEdits'
import { useFreshRecord } from '../../../../things/changes/useFreshRecord'
import type { Thing } from '../../../../things/model/Thing'
import { getThingTempControlItem, type Thermostat } from './record'
import { getTemostatSmartScene } from './scenePairs'

/**
 * Keeps the scenes that carry out the panel's thermostats up to date: reads them every ten seconds while the page is in
 * front, as changes by other phones aren't reported. For observers.
 */
export const useFreshScenes = (panel: Thing): void => useFreshRecord({ refresh: getTemostatSmartScene }, panel)

/** The thermostat as it is now or, once it has been deleted, as it was last. For observers. */
export function useThermostat(panel: Thing, opened: Thermostat): { thermostat: Thermostat; isGone: boolean } {
  const now = getThingTempControlItem(opened.id, panel)
  const [last, setLast] = useState(opened)
  if (now && !isSame(now, last)) setLast(now)
  return { thermostat: now ?? last, isGone: !now }
}
