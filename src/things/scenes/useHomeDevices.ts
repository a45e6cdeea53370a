import { useCallback, useEffect, useState } from 'react'
import type { HomeDevices } from './HomeDevices'

/** The devices of one home. A page says that there are none only if `isKnown`; after a failure it offers to `retry`. */
export function useHomeDevices(devices: HomeDevices, homeId: string) {
  const [failed, fail] = useState<string>()
  const load = useCallback(() => {
    void devices.read(homeId).then((isRead) => isRead || fail(homeId))
  }, [devices, homeId])
  useEffect(load, [load])
  const isKnown = devices.isKnown(homeId)
  return { things: devices.get(homeId), isKnown, retry: failed === homeId && !isKnown ? load : undefined }
}
