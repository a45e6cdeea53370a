import { observable, runInAction } from 'mobx'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { LocalThingStore } from '../../../things/local/LocalThingStore'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { SplitChannelStore } from '../../../things/split/SplitChannelStore'

export const allThingsTab = '-1'
const neverListed = 35
const longestTitle = 16

const orderKey = () => `HOME_THING_ORDER_${homeStore.currentHome.id}`

/** The order that the user has given the things of the current home; new ones come last. */
export const thingOrder = observable({ ids: [] as string[] }, undefined, { deep: false })
export async function readThingOrder(): Promise<void> {
  const ids = (await DataStorageUtils.get<string[]>(orderKey())) ?? []
  runInAction(() => (thingOrder.ids = ids))
}
export async function saveThingOrder(things: readonly Thing[]): Promise<void> {
  runInAction(() => (thingOrder.ids = things.map(getThingId)))
  await DataStorageUtils.save(orderKey(), thingOrder.ids)
}

export const getThingId = ({ groupThing, groupId, deviceid, channelSplitItem }: Thing): string => {
  const id = groupThing ? groupId : deviceid
  return channelSplitItem?.key ? `${id}_${channelSplitItem.key}` : id
}

/** Everything that may be listed: a device shown by its channels gives way to them. */
export const getCandidates = (): Thing[] =>
  [...ThingsStore.thingsList, ...SplitChannelStore.splitChannelList].filter(
    (thing) => thing.uiid !== neverListed && !thing.isSplitChannelDevice,
  )

/** A thing that only the local network reaches is there, in its room too. */
const isShown = (thing: Thing): boolean => !homeStore.isHideOfflineThing || thing.mdns || DeviceHelper.isOnline(thing)

function inOrder(things: Thing[]): Thing[] {
  const place = new Map(thingOrder.ids.map((id, index) => [id, index]))
  const getPlace = (thing: Thing) => place.get(getThingId(thing)) ?? Number.MAX_SAFE_INTEGER
  return things.sort((a, b) => getPlace(a) - getPlace(b) || SplitChannelStore.splitChannelSort(a, b))
}

export interface RoomTab {
  roomId: string
  title: string
}
const cut = (name: string): string => (name.length > longestTitle ? `${name.slice(0, longestTitle)}...` : name)

export const getRoomTabs = (allTitle: string): RoomTab[] => [
  { roomId: allThingsTab, title: allTitle },
  ...[...(homeStore.currentHome.roomList ?? [])]
    .sort((a, b) => (a.index ?? 0) - (b.index ?? 0))
    .map(({ id, name }) => ({ roomId: id, title: cut(name) })),
]

export function getThingsOf(roomId: string): Thing[] {
  const things = getCandidates().filter(isShown)
  // What only this phone knows stands in no room.
  return roomId === allThingsTab
    ? [...inOrder(things), ...LocalThingStore.localThings]
    : inOrder(things.filter(({ family }) => family.roomid === roomId))
}
