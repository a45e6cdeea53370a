import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../core/log/LogUtil'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { DeviceEntity } from '../model/DeviceEntity'
import { GroupEntity } from '../model/GroupEntity'
import { storeWorld } from '../model/storeWorld'
import type { Thing } from '../model/Thing'
import type { ServerItem } from '../templates/template'
import type { SceneEntity } from './SceneEntity'

const makers: Partial<Record<number, (item: ServerItem) => Thing>> = {
  1: (item) => new DeviceEntity(item),
  3: (item) => new GroupEntity(item),
}

/** Devices and groups of any home that the user may see. */
export async function fetchThings(ids: readonly string[]): Promise<Thing[]> {
  const { thingList } = await ThingHttp.getSingleThing({ thingList: ids.map((id) => ({ id })) })
  await storeWorld.loadTypes(thingList)
  return thingList.flatMap((item) => makers[item.itemType]?.(item) ?? [])
}
/** Scenes may drive things of other homes; what they can do is known once their records are here. */
export async function completeDevices({ condition, taskList }: SceneEntity, showLoading: boolean): Promise<boolean> {
  const wanted = [
    ...(condition?.checkNeedRequestDeviceInfo() ?? []),
    ...taskList.flatMap((task) => task.checkDeviceInfo()),
  ]
  const ids = [...new Set(wanted)]
  if (!ids.length) return true
  LogUtil.info('SceneEntity ', 'devices to fetch ', ids.length)
  const fetching = fetchThings(ids)
  if (showLoading && !(await LoadingUtil.during(fetching))) return false
  try {
    const things = await fetching
    condition?.updateTriggerDeviceInfo(things)
    for (const { deviceRecord } of taskList) deviceRecord?.sceneSaveDeviceInfo(things)
    return true
  } catch (error) {
    LogUtil.error('SceneEntity ', 'devices cannot be fetched ', (error as { error?: number })?.error)
    HttpErrorCodes.interceptorWithV2(error)
    return false
  }
}
