import { useEffect, useState } from 'react'
import type { ScreenNavigation } from '../../core/module'
import { closeAll } from '../../core/navigation/navigation'
import { toast } from '../../ui/toasts/ToastUtil'
import { homeStore } from './HomeStore'
import type { Thing } from './Thing'
import { ThingsStore } from './ThingsStore'

/** The thing's newest record, as each load of the home may make a new one. Nothing once it has left the home. */
export function findCurrent({ groupThing, groupId, deviceid }: Thing): Thing | undefined {
  return groupThing ? ThingsStore.findDeviceEntityByGroupId(groupId) : ThingsStore.findDeviceEntityById(deviceid)
}

/** The thing's newest record, or the given one if the thing has left the home. Call it after each `await`. */
export const toCurrent = <T extends Thing>(thing: T): Thing => findCurrent(thing) ?? thing

/**
 * The thing's newest record, for its pages, which must be observers. If another phone deletes the thing, or the user's time
 * with it ends, the page and all above it close, and the user is told.
 */
export function useCurrentThing<T extends Thing | undefined>(thing: T, navigation: ScreenNavigation): Thing | T {
  const current = thing && findCurrent(thing)
  // it may have been deleted just before the page opened; things that were never in this home can be shown, too
  const [last, setLast] = useState<Thing | undefined>(current ?? (thing?.keepSettings && thing))
  if (current && current !== last) setLast(current)
  const known = last?.deviceid === thing?.deviceid ? last : undefined
  const { familyid } = known?.family ?? {}
  const hasLeftHome = familyid !== undefined && familyid !== homeStore.currentHome.id
  const isGone = Boolean(known) && !current && (ThingsStore.isShownWhole || hasLeftHome)
  useEffect(() => {
    // a deletion on this phone has closed its pages already; the user has been told of a home that is gone
    if (isGone && closeAll(navigation) && !hasLeftHome) toast('THING_GONE', { name: known!.name })
  }, [isGone, hasLeftHome, known, navigation])
  return current ?? known ?? thing
}
