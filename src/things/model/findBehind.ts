import type { GroupEntity } from './GroupEntity'
import type { Thing } from './Thing'
import { ThingsStore } from './ThingsStore'

/**
 * A hub's sub-devices, online or not, in the hub's order. Each device's own record names its hub; the hub's list alone isn't
 * trusted, as it could name devices of others.
 */
export function findBehind({ deviceid, subDevices }: Thing): Thing[] {
  if (!deviceid) return []
  const places = new Map(subDevices.map((one, place) => [one.deviceid, place]))
  const placeOf = (thing: Thing) => places.get(thing.deviceid) ?? places.size
  return ThingsStore.getDevices()
    .filter(({ parentid }) => parentid === deviceid)
    .sort((a, b) => placeOf(a) - placeOf(b))
}

/** A thing and the devices behind it, which are deleted together. */
export const withBehind = (thing: Thing): Thing[] => [thing, ...findBehind(thing)]

/** The groups that lose all their members when these things leave the home. */
export function findEmptied(leaving: readonly Thing[]): Thing[] {
  const ids = new Set(leaving.map(({ deviceid }) => deviceid))
  return ThingsStore.thingsList.filter((thing) => {
    const { deviceList = [] } = thing as Partial<GroupEntity>
    return deviceList.length > 0 && deviceList.every(({ deviceid }) => ids.has(deviceid))
  })
}
