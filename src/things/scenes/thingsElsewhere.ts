import { observable, runInAction } from 'mobx'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { writeTimeout } from '../../core/config/connectivity'
import { attempt } from '../../core/launch/attempt'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DeviceEntity } from '../model/DeviceEntity'
import { GroupEntity } from '../model/GroupEntity'
import { homeStore } from '../model/HomeStore'
import { storeWorld } from '../model/storeWorld'
import type { Thing } from '../model/Thing'
import { loadSceneTypes } from '../templates/later'
import type { ServerItem } from '../templates/template'

// Scenes name devices and groups of other homes, too. The app keeps these in one map.

/** Devices and groups by id, as the cloud had them when they were last read; null for those that the user no longer has. */
const things = observable.map<string, Thing | null>({}, { deep: false })
/** A device or group that `fetchThings` has read. */
export const findElsewhere = (id: string): Thing | undefined => things.get(id) ?? undefined
/** Whether the cloud has answered that the user no longer has this device or group: it was given back, or unlinked. */
export const isLost = (id: string): boolean => things.get(id) === null
/** Builds a device or group from the cloud's record, by its `itemType`. */
const makers: Partial<Record<number, (item: ServerItem) => Thing>> = {
  1: (item) => new DeviceEntity(item),
  3: (item) => new GroupEntity(item),
}
/** Gives groups the type of their main devices: without it, the app can't tell what a scene does with them. */
async function setGroupTypes(found: readonly Thing[]): Promise<void> {
  const groups = found.filter((thing) => thing instanceof GroupEntity)
  if (!groups.length) return
  const mains = await fetchThings(groups.map(({ mainDeviceId }) => mainDeviceId).filter(Boolean))
  for (const group of groups) {
    const main = mains.find(({ deviceid }) => deviceid === group.mainDeviceId)
    if (main) group.updateWithDeviceEntity(main)
  }
}
/** Reads devices and groups of any home that the user may see, as they are now. */
export async function fetchThings(ids: readonly string[]): Promise<Thing[]> {
  const { userId } = currentUserStore
  const { thingList } = await ThingHttp.getSingleThing({ thingList: ids.map((id) => ({ id })) })
  await storeWorld.loadTypes(thingList)
  const found = thingList.flatMap((item) => makers[item.itemType]?.(item) ?? [])
  await setGroupTypes(found)
  await loadSceneTypes(found)
  if (userId !== currentUserStore.userId) return found
  const answered = new Set(thingList.map(({ itemData }): string => itemData['deviceid'] ?? itemData['id']))
  runInAction(() => {
    for (const id of ids) {
      if (answered.has(id)) things.delete(id)
      else things.set(id, null)
    }
    for (const thing of found) things.set(thing.groupId || thing.deviceid, thing)
  })
  return found
}

/** Ids whose names have been read since the user switched to the current home: names may have changed before. */
const named = new Set<string>()
let home: string | undefined
/** Clears what is known of other homes, when the user signs out or loses some of their devices. */
export function forgetThingsElsewhere(): void {
  runInAction(() => things.clear())
  named.clear()
}
/**
 * Reads devices and groups of other homes, so that lists can show their names. Each is read once. Lists don't wait long for
 * this: late names appear by themselves.
 */
export async function loadNames(ids: readonly string[]): Promise<void> {
  const { id } = homeStore.currentHome
  if (id !== home) named.clear()
  home = id
  const unknown = [...new Set(ids)].filter((one) => !named.has(one))
  if (unknown.length && (await attempt('names of things elsewhere', () => fetchThings(unknown), writeTimeout)))
    for (const one of unknown) named.add(one)
}
