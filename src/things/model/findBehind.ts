import type { Thing } from './Thing'
import { ThingsStore } from './ThingsStore'

/**
 * The devices that stand behind a hub, whether they answer or not, in the hub's own order. Only they themselves say so: a hub
 * could name anybody's.
 */
export function findBehind({ deviceid, subDevices }: Thing): Thing[] {
  if (!deviceid) return []
  const places = new Map(subDevices.map((one, place) => [one.deviceid, place]))
  const placeOf = (thing: Thing) => places.get(thing.deviceid) ?? places.size
  return ThingsStore.getDevices()
    .filter(({ parentid }) => parentid === deviceid)
    .sort((a, b) => placeOf(a) - placeOf(b))
}
