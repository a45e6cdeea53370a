import type { ServerItem } from '../templates/template'
import { DeviceEntity } from './DeviceEntity'
import { storeWorld } from './storeWorld'

/** Devices that aren't in the home on screen, which may have none of their types. */
export async function toDevices(items: readonly ServerItem[]): Promise<DeviceEntity[]> {
  await storeWorld.loadTypes(items)
  return items.map((item) => new DeviceEntity(item))
}
