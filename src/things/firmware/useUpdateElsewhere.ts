import { useEffect } from 'react'
import type { Thing } from '../model/Thing'
import { fireWareEntityStore } from './fireWareEntityStore'

const pause = 15_000

/** For whoever shows the state of a device's firmware: another phone may begin an update at any time. */
export function useUpdateElsewhere(thing: Thing): void {
  const { deviceid } = thing
  useEffect(() => {
    const look = () => void fireWareEntityStore.look(thing)
    look()
    const loop = setInterval(look, pause)
    return () => clearInterval(loop)
    // oxlint-disable-next-line react/exhaustive-deps -- a reload of the home makes a new record of the same device
  }, [deviceid])
}
