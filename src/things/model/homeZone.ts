import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { getZoneOffset } from '../../core/util/zoneOffset'
import { getTimeZone } from '../../native/services'
import { homeStore } from './HomeStore'

const storageKey = 'HOME_ZONES'
/** By home: the phone's own zone when it last heard a device over the home's network. It travels, the devices don't. */
let zones: Record<string, string> = {}

export const loadHomeZones = async (): Promise<void> => {
  zones = { ...(await DataStorageUtils.get<typeof zones>(storageKey)), ...zones }
}

export async function forgetHomeZones(): Promise<void> {
  zones = {}
  await DataStorageUtils.delete(storageKey)
}

/** The phone is at home. True if the clocks there are others than this phone has known. */
export function noteAtHome(): boolean {
  const { id } = homeStore.currentHome
  const zone = getTimeZone().id
  if (!id || !zone || zones[id] === zone) return false
  zones = { ...zones, [id]: zone }
  void DataStorageUtils.update(storageKey, { [id]: zone })
  return true
}

/** Hours by which the clocks of the current home are ahead of UTC; nothing as long as this phone hasn't been there. */
export function getHomeOffset(): number | undefined {
  const zone = zones[homeStore.currentHome.id]
  return zone === undefined ? undefined : getZoneOffset(zone, Date.now()) / 60
}
