import { toJS } from 'mobx'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homepage } from '../../../things/model/homepage'
import { type Home, homeStore, type Room } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ask, reload, toast } from '../management/busy'

export const getRooms = (home: Home): Room[] =>
  [...(home.roomList ?? [])].sort((a, b) => (a.index ?? 0) - (b.index ?? 0))

const keepRooms = (home: Home, roomList: Room[]) => homeStore.updateHome({ ...home, roomList })

export function sortRooms(navigation: ScreenNavigation, home: Home): void {
  const save = async (rooms: Room[]) => {
    const idList = rooms.map(({ id }) => id)
    const request = { familyid: home.id, idList }
    if (!(await ask(() => HomeHttp.httpSortRoomList(request), 'CURRENT_NETWORK_NOT_USABLE'))) return
    await keepRooms(
      home,
      rooms.map((room, index) => ({ ...room, index })),
    )
    toast('SUCCED')
    navigation.goBack()
  }
  navigation.push('SortScreen', {
    sortListData: getRooms(home).map((room) => ({ ...room })),
    navOptions: { centerText: I18n.t('ROOM_SORT'), onRightComponentPress: (rooms: Room[]) => void save(rooms) },
  })
}

export function addRoom(navigation: ScreenNavigation, home: Home): void {
  const save = async ({ value }: { value: string }) => {
    const reply = await ask(() => HomeHttp.httpCreateRoom({ familyid: home.id, name: value.trim() }))
    if (!reply) return
    const current = homeStore.tmpHome ?? home
    await keepRooms(current, [...getRooms(current), reply.data!])
    navigation.goBack()
  }
  navigation.push('EditNameScreen', {
    placeholder: I18n.t('ROOM_NAME'),
    navOptions: { centerText: I18n.t('ROOM_ADD'), onRightComponentPress: save },
  })
}

export async function renameRoom(home: Home, { id }: Room, name: string): Promise<boolean> {
  if (!(await ask(() => HomeHttp.httpRenameRoom({ id, name })))) return false
  await keepRooms(
    home,
    getRooms(home).map((room) => (room.id === id ? { ...room, name } : room)),
  )
  return true
}

export async function deleteRoom(home: Home, { id }: Room): Promise<boolean> {
  if (!(await ask(() => HomeHttp.httpDeleteRoom(id)))) return false
  await keepRooms(
    home,
    getRooms(home).filter((room) => room.id !== id),
  )
  if (home.id === homeStore.currentHome.id) await reload(homepage)
  return true
}

const toEntry = (thing: Thing) => ({ itemType: thing.itemType, id: thing.groupThing ? thing.groupId : thing.deviceid })

/** A room gets exactly the things that were ticked; the others that stood in it have no room then. */
export async function moveThings(
  home: Home,
  room: Room,
  before: readonly Thing[],
  after: readonly Thing[],
): Promise<boolean> {
  const split = (things: readonly Thing[]) => [
    things.filter(({ channelSplitItem }) => !channelSplitItem),
    things.filter(({ channelSplitItem }) => channelSplitItem),
  ]
  const come = after.filter((thing) => !before.includes(thing))
  const go = before.filter((thing) => !after.includes(thing))
  for (const [things, roomid] of [
    [come, room.id],
    [go, ''],
  ] as const) {
    const [whole, channels] = split(things)
    if (whole!.length) {
      const request = { familyid: home.id, roomid, thingList: whole!.map(toEntry) }
      if (!(await ask(() => HomeHttp.httpMoveThings(request)))) return false
    }
    if (!(await _saveSplitDeviceToTagsWithMerge(channels, roomid))) toast('operat_fail_retry')
  }
  await reload(homepage)
  return true
}

/** For channels alone: the home needs no new load. */
export async function moveChannels(channels: readonly Thing[], roomId: string): Promise<void> {
  void LoadingUtil.loading()
  const isMoved = await _saveSplitDeviceToTagsWithMerge(channels, roomId)
  LoadingUtil.hiddenLoading()
  if (!isMoved) toast('operat_fail_retry')
}

/** Channels that are shown by themselves keep their room with the device they belong to: one request for each device. True when all are there. */
export async function _saveSplitDeviceToTagsWithMerge(items: readonly Thing[] = [], roomId: string): Promise<boolean> {
  let isDone = true
  for (const deviceid of new Set(items.map((item) => item.deviceid))) {
    const channels = items.filter((item) => item.deviceid === deviceid)
    const { parentThing } = channels[0] as Thing & { parentThing: Thing }
    const channelSplit = structuredClone(toJS(parentThing.tags.channelSplit))
    for (const { channelSplitItem } of channels)
      if (channelSplit[channelSplitItem!.key!]) channelSplit[channelSplitItem!.key!].roomId = roomId
    const { error } = await ThingHttp.saveBatchTags({ devices: [{ deviceid, tags: { channelSplit } }] })
    if (error === 0) parentThing.tags.setChannelSplit(channelSplit)
    else LogUtil.warn('rooms ', 'channels ', error)
    isDone &&= error === 0
  }
  return isDone
}
