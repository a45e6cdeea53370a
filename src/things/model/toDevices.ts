import type { ServerItem } from '../templates/template'
import { DeviceEntity } from './DeviceEntity'
import { storeWorld } from './storeWorld'

/** Creates devices that aren't in the current home. Their types are loaded first. */
export async function toDevices(items: readonly ServerItem[]): Promise<DeviceEntity[]> {
  await storeWorld.loadTypes(items)
  return items.map((item) => new DeviceEntity(item))
}
