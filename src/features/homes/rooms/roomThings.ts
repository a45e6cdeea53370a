import { observable, runInAction } from 'mobx'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DeviceEntity } from '../../../things/model/DeviceEntity'
import { GroupEntity } from '../../../things/model/GroupEntity'
import { homeStore } from '../../../things/model/HomeStore'
import { storeWorld } from '../../../things/model/storeWorld'
import type { Thing } from '../../../things/model/Thing'
import { groupTypes } from '../../../things/model/ThingsStore'
import { SplitChannelStore } from '../../../things/split/SplitChannelStore'
import type { ServerItem } from '../../../things/templates/template'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { getCandidates, isListed } from '../homeTab/homeThings'
import { toast } from '../../../ui/toasts/ToastUtil'

/** The things of homes that aren't the current one, as they were when their rooms were last opened. */
export const tmpAllHomeThing = observable.map<string, Thing[]>({}, { deep: false })

/** Creates things that are only listed, never switched. */
function toThings(items: readonly ServerItem[]): Thing[] {
  const things = items.map((item) =>
    groupTypes.includes(item.itemType) ? new GroupEntity(item) : new DeviceEntity(item),
  )
  return things.flatMap((thing): Thing[] => {
    if (thing instanceof GroupEntity) {
      const main = things.find(({ deviceid }) => deviceid === thing.mainDeviceId)
      if (main) thing.adoptType(main) // with its picture
      return [thing]
    }
    thing.checkSplitChannelDevice()
    return thing.isSplitChannelDevice ? SplitChannelStore.getSplitChannelThingList(thing) : [thing]
  })
}

/** The things of a home; undefined while they aren't known. */
export const getThingsOfHome = (homeId: string): Thing[] | undefined =>
  homeId === homeStore.currentHome.id ? getCandidates() : tmpAllHomeThing.get(homeId)

export const getThingsIn = (homeId: string, roomId: string): Thing[] | undefined =>
  getThingsOfHome(homeId)?.filter(({ family }) => family.roomid === roomId)

/**
 * Reads the things of a home other than the current one. The user only waits for it the first time, and is told if that
 * fails. Returns whether the things are known, maybe from an earlier reading.
 */
export async function _readTmpHomeThingList(homeId: string): Promise<boolean> {
  if (homeId === homeStore.currentHome.id) return true
  const isFirst = !tmpAllHomeThing.has(homeId)
  if (!netWorkStore.network.isNetConnected) {
    if (isFirst) toast('NETWORK_DISABLE')
    return !isFirst
  }
  const { userId } = currentUserStore
  const reading = HomeHttp.httpReadTheHomeThingList({ familyid: homeId })
  if (isFirst) await LoadingUtil.during(reading)
  const items = await reading
  if (items) await storeWorld.loadTypes(items)
  if (currentUserStore.userId !== userId) return false
  if (Array.isArray(items)) runInAction(() => tmpAllHomeThing.set(homeId, toThings(items).filter(isListed)))
  else if (isFirst) toast('LOAD_FAILED')
  return tmpAllHomeThing.has(homeId)
}
