import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { deleteOrGone } from '../../../connectivity/http/deleteOrGone'
import { ERROR_CODE_V2_MAP } from '../../../core/errors/codes'
import type { ScreenNavigation } from '../../../core/module'
import type { Result } from '../../../core/result'
import { I18n } from '../../../core/texts/I18n'
import { changeRecord } from '../../../things/changes/changeRecord'
import { isSame, mergeOrder } from '../../../things/changes/mergeEdits'
import { reloadHome } from '../../../things/model/homepage'
import type { Home, Room } from '../../../things/model/HomeStore'
import { maxHomeNameLength } from '../../../things/model/names'
import type { Thing } from '../../../things/model/Thing'
import { changeSplit } from '../../../things/split/changeSplit'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import type { Fault } from '../../../ui/rows/useFault'
import { ask } from '../../../things/model/askCloud'
import { toast } from '../../../ui/toasts/ToastUtil'
import { changeHome, createRoom, findHome, findRoom, getRooms, readRooms } from '../../../things/model/homes'
import { _readTmpHomeThingList } from './roomThings'

const getIds = (rooms: readonly Room[]): string[] => rooms.map(({ id }) => id)

/** Saves the order of the rooms. Those that another phone has added since the page was opened keep their places. */
function saveRoomOrder(homeId: string, idList: readonly string[]) {
  return changeRecord({
    key: `rooms of ${homeId}`,
    read: () => readRooms(homeId),
    change: (fresh) => {
      const byId = new Map(fresh.map((room) => [room.id, room]))
      const order = mergeOrder([...byId.keys()], idList)
      return order.map((id, index) => ({ ...byId.get(id)!, index }))
    },
    write: (rooms) => HomeHttp.httpSortRoomList({ familyid: homeId, idList: getIds(rooms) }),
    toPlain: getIds, // the cloud may count from another number
  })
}

/** Opens the page on which the user puts the rooms in order. */
export function sortRooms(navigation: ScreenNavigation, home: Home): void {
  const isKept = (rooms: Room[]) => {
    const fresh = findHome(home.id)
    const known = fresh ? getIds(getRooms(fresh)) : []
    return isSame(mergeOrder(known, getIds(rooms)), known)
  }
  const save = async (rooms: Room[]) => {
    const saved = await ask(() => saveRoomOrder(home.id, getIds(rooms)))
    if (!saved) return
    await changeHome(home.id, () => ({ roomList: saved.record }))
    toast('SUCCED')
    navigation.goBack()
  }
  navigation.push('SortScreen', {
    sortListData: getRooms(home).map((room) => ({ ...room })),
    isKept,
    navOptions: { centerText: I18n.t('ROOM_SORT'), onRightComponentPress: save },
  })
}

/** Whether another room of the home has this name: then the user is told so. */
function isTaken(fault: Fault, home: Home | undefined, name: string, except?: string): boolean {
  const isOther = Boolean(home && findRoom(home, name, except))
  if (isOther) fault.tell(I18n.t('ROOM_NAME_TAKEN'))
  return isOther
}

export function addRoom(navigation: ScreenNavigation, opened: Home): void {
  const { id: familyid } = opened
  const wish = {} // the same for each try
  const save = async ({ value, fault }: { value: string; fault: Fault }) => {
    // compared with the rooms from before the first try, which may have added this one after all
    if (!isTaken(fault, opened, value) && (await createRoom(familyid, value, wish))) navigation.goBack()
  }
  navigation.push('EditNameScreen', {
    placeholder: I18n.t('ROOM_NAME'),
    isKept: (value: string) => Boolean(findHome(familyid)?.roomList?.some(({ name }) => name === value)),
    maxLength: maxHomeNameLength,
    navOptions: { centerText: I18n.t('ROOM_ADD'), onRightComponentPress: save },
  })
}

export function renameRoom(navigation: ScreenNavigation, home: Home, room: Room): void {
  const { id } = room
  const save = async (entered: { value: string; fault: Fault }) => {
    const name = entered.value.trim()
    if (isTaken(entered.fault, findHome(home.id), name, id)) return
    if (!(await ask(() => HomeHttp.httpRenameRoom({ id, name })))) return
    await changeHome(home.id, (fresh) => ({
      roomList: getRooms(fresh).map((one) => (one.id === id ? { ...one, name } : one)),
    }))
    navigation.goBack()
  }
  navigation.push('EditNameScreen', {
    defaultValue: room.name,
    isKept: (value: string) => findHome(home.id)?.roomList?.find((one) => one.id === id)?.name === value,
    maxLength: maxHomeNameLength,
    navOptions: { centerText: I18n.t('ROOM_NAME'), onRightComponentPress: save },
  })
}

export async function deleteRoom(navigation: ScreenNavigation, home: Home, { id, name }: Room): Promise<void> {
  const confirmed = await askToDelete({ title: I18n.t('HOME_ASK_DELETE', { name }), desc: I18n.t('ROOM_DELETE_TIP') })
  if (!confirmed || !(await ask(() => deleteOrGone(() => HomeHttp.httpDeleteRoom(id))))) return
  navigation.goBack()
  await changeHome(home.id, (fresh) => ({ roomList: getRooms(fresh).filter((one) => one.id !== id) }))
}

/** The result of moving to a room that another phone has deleted. */
const noRoom = { error: 405, msg: 'no such room' }
/** Moves things to a room, unless it is gone: the cloud would take them out of their old room all the same. */
export function moveToRoom(homeId: string, roomId: string, move: () => Promise<Result>): Promise<Result | undefined> {
  const moveIfThere = async () => {
    const isThere = !roomId || (await readRooms(homeId)).some(({ id }) => id === roomId)
    return isThere ? move() : noRoom
  }
  return ask(moveIfThere, { failure: (reply) => (reply === noRoom ? 'ROOM_GONE' : undefined) })
}

/** The entry for a thing in the cloud's request that moves things. */
export const toEntry = (thing: Thing) => ({
  itemType: thing.itemType,
  id: thing.groupThing ? thing.groupId : thing.deviceid,
})

/** Moves devices and groups to a room, and shows it. */
async function moveWholeThings(things: readonly Thing[], familyid: string, roomid: string): Promise<Result> {
  const moved = await HomeHttp.httpMoveThings({ familyid, roomid, thingList: things.map(toEntry) })
  if (moved.error === 0) for (const thing of things) thing.family = { ...thing.family, roomid }
  return moved
}

/** Moves `added` into a room and `removed` out of it, and shows what the cloud has accepted. True if that was all. */
export async function moveThings(
  homeId: string,
  roomId: string,
  added: readonly Thing[],
  removed: readonly Thing[],
): Promise<boolean> {
  const move = async (): Promise<Result> => {
    let last: Result = { error: 0 }
    for (const [things, roomid] of [
      [added, roomId],
      [removed, ''],
    ] as const) {
      const whole = things.filter(({ channelSplitItem }) => !channelSplitItem)
      const channels = things.filter(({ channelSplitItem }) => channelSplitItem)
      if (last.error === 0 && whole.length) last = await moveWholeThings(whole, homeId, roomid)
      if (last.error === 0) last = await _saveSplitDeviceToTagsWithMerge(channels, roomid)
    }
    return last
  }
  const isDone = Boolean(await moveToRoom(homeId, roomId, move))
  reloadHome()
  void _readTmpHomeThingList(homeId) // also after a failure, as another phone may have changed them
  return isDone
}

/** Moves only channels to a room: the home needn't be loaded again. */
export const moveChannels = (homeId: string, roomId: string, channels: readonly Thing[]) =>
  moveToRoom(homeId, roomId, () => _saveSplitDeviceToTagsWithMerge(channels, roomId))

/**
 * Moves channels to a room. The rooms are stored with the device that the channels belong to: one request for each device.
 * Returns the last error, or error 0.
 */
export async function _saveSplitDeviceToTagsWithMerge(
  items: readonly Thing[] = [],
  roomId: string,
): Promise<{ error: number }> {
  let refusal = 0
  for (const deviceid of new Set(items.map((item) => item.deviceid))) {
    const channels = items.filter((item) => item.deviceid === deviceid)
    const { parentThing } = channels[0] as Thing & { parentThing: Thing }
    const { error, record } = await changeSplit(parentThing, (fresh) => {
      if (!Object.keys(fresh).length) return undefined
      const moved = channels.map(({ channelSplitItem }) => {
        const key = channelSplitItem!.key!
        return [key, { ...fresh[key], roomId }]
      })
      return { ...fresh, ...Object.fromEntries(moved) }
    })
    if (error) refusal = error
    // another phone has put the channels on one card again
    else if (!Object.keys(record!).length) refusal = ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_UNDEFINED_DATA
  }
  return { error: refusal }
}
