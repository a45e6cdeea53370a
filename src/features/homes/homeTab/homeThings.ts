import { compareStructural, observable, runInAction } from 'mobx'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { mergeOrder } from '../../../things/changes/mergeEdits'
import { LocalThingStore } from '../../../things/local/LocalThingStore'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { wholeHome } from '../../../things/model/wholeHome'
import { SplitChannelStore } from '../../../things/split/SplitChannelStore'
import { getRooms } from '../../../things/model/homes'

/** The room id of the tab with all devices. */
export const allThingsTab = '-1'
/** A type of devices that are never listed. */
const neverListed = 35

const getOrderKey = () => `HOME_THING_ORDER_${homeStore.currentHome.id}_${currentUserStore.apikey}`

/** The order that the user has given the things of the current home; new ones come last. */
export const thingOrder = observable({ ids: [] as readonly string[] }, undefined, { deep: false })
/** Sets the order, unless it is the same: then the list isn't rendered again. */
function setThingOrder(ids: readonly string[]): void {
  if (!compareStructural(ids, thingOrder.ids)) runInAction(() => (thingOrder.ids = ids))
}
/** The key of the order that has been read last. */
let loadedKey = ''
/** Reads the order for the current home and user. */
export async function readThingOrder(): Promise<void> {
  const key = getOrderKey()
  if (key !== loadedKey) setThingOrder([])
  loadedKey = key
  const ids = (await DataStorageUtils.get<string[]>(key)) ?? []
  if (key === getOrderKey()) setThingOrder(ids)
}
/** Saves the order of the things that were on the page, whose ids are `arranged`. All others keep their places. */
export async function saveThingOrder(arranged: readonly string[]): Promise<void> {
  const arrange = (ids: readonly string[]) => {
    const here = inOrder([...getCandidates(), ...LocalThingStore.localThings], ids).map(getThingId)
    return mergeOrder(wholeHome() ? here : [...new Set([...ids, ...here])], arranged)
  }
  runInAction(() => (thingOrder.ids = arrange(thingOrder.ids)))
  await DataStorageUtils.change<string[]>(getOrderKey(), (ids) => arrange(ids ?? []))
}

/** The id of a group, of a device, or of a channel that is listed by itself. */
export const getThingId = ({ groupThing, groupId, deviceid, channelSplitItem }: Thing): string => {
  const id = groupThing ? groupId : deviceid
  return channelSplitItem?.key ? `${id}_${channelSplitItem.key}` : id
}

/** Whether a thing is listed. A device whose channels are listed by themselves isn't. */
export const isListed = ({ uiid, isSplitChannelDevice }: Thing): boolean =>
  uiid !== neverListed && !isSplitChannelDevice

/** All things of the home that can be listed, offline ones included. */
export const getCandidates = (): Thing[] =>
  [...ThingsStore.thingsList, ...SplitChannelStore.splitChannelList].filter(isListed)

/** Whether the user wants to see the thing: offline ones may be hidden. One in the local network counts as online. */
const isShown = (thing: Thing): boolean => !homeStore.isHideOfflineThing || thing.mdns || DeviceHelper.isOnline(thing)

/** Sorts the things in the user's order. */
function inOrder(things: Thing[], ids: readonly string[] = thingOrder.ids): Thing[] {
  const place = new Map(ids.map((id, index) => [id, index]))
  const getPlace = (thing: Thing) => place.get(getThingId(thing)) ?? Number.MAX_SAFE_INTEGER
  return things.sort((a, b) => getPlace(a) - getPlace(b) || SplitChannelStore.splitChannelSort(a, b))
}

/** A tab above the list: one room, or all devices. */
export interface RoomTab {
  roomId: string
  title: string
}

export const getRoomTabs = (allTitle: string): RoomTab[] => [
  { roomId: allThingsTab, title: allTitle },
  ...getRooms(homeStore.currentHome).map(({ id, name }) => ({ roomId: id, title: name })),
]

const isInRoom = (roomId: string) => (thing: Thing) => roomId === allThingsTab || thing.family.roomid === roomId

/** The things in a room's tab, in the user's order. */
export function getThingsOf(roomId: string): Thing[] {
  const things = getCandidates().filter(isShown).filter(isInRoom(roomId))
  // things that are only stored on this phone are in no room
  return inOrder(roomId === allThingsTab ? [...things, ...LocalThingStore.localThings] : things)
}

/** Whether the room has devices, and the user hides those that are offline: then it may look empty. */
export const hasHiddenThings = (roomId: string): boolean =>
  Boolean(homeStore.isHideOfflineThing) && getCandidates().some(isInRoom(roomId))
