import { useEffect, useState } from 'react'
import type { ScreenNavigation } from '../../core/module'
import { closeAll } from '../../core/navigation/navigation'
import type { Thing } from './Thing'
import { ThingsStore } from './ThingsStore'

/** The thing's record of this moment: each load of the home makes new ones. Nothing once it has left the home. */
export function findCurrent({ groupThing, groupId, deviceid }: Thing): Thing | undefined {
  return groupThing ? ThingsStore.findDeviceEntityByGroupId(groupId) : ThingsStore.findDeviceEntityById(deviceid)
}

/**
 * For pages of one thing, which are observers: its record of this moment. When somebody deletes it while the page is
 * open, the page and all above it go.
 */
export function useCurrentThing<T extends Thing | undefined>(thing: T, navigation: ScreenNavigation): Thing | T {
  const current = thing && findCurrent(thing)
  const [last, setLast] = useState(current)
  if (current && current !== last) setLast(current)
  const known = last?.deviceid === thing?.deviceid ? last : undefined
  const isGone = Boolean(known) && !current && ThingsStore.isWhole
  useEffect(() => {
    if (isGone) closeAll(navigation)
  }, [isGone, navigation])
  return current ?? known ?? thing
}
