import { useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../things/model/useCurrentThing'

/** For pages that are opened with an id alone. Nothing for a device that has left the home. */
export function useDevice(deviceid: string, navigation: ScreenNavigation): Thing | undefined {
  const [first] = useState(() => ThingsStore.findDeviceEntityById(deviceid))
  return useCurrentThing(first, navigation)
}
