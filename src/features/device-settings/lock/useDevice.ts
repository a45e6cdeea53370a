import { useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../things/model/useCurrentThing'

/** Finds a page's device by its id. Nothing if it has left the home. */
export function useDevice(deviceid: string, navigation: ScreenNavigation): Thing | undefined {
  const [first] = useState(() => ThingsStore.findDeviceEntityById(deviceid))
  return useCurrentThing(first, navigation)
}
