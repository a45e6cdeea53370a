import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { nameFailure } from '../../../connectivity/http/failure'
import { postDevice } from '../../../connectivity/pairing/deviceRequests'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { tellCloudFailure } from '../../../things/changes/stored'
import { homepage } from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import { chosenHome } from '../../../things/model/loadHome'
import { isNameTooLong } from '../../../things/model/names'
import { thingEvents } from '../../../things/model/thingEvents'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { toast } from '../../../ui/toasts/ToastUtil'
import { findAtHome, getError, readDeviceSoon } from '../run/registration'
import type { Changed } from './FinishPage'
import type { Place } from './place'

/** Checks a device's name, and tells the user what is wrong with it. */
export function isNameUsable(name: string): boolean {
  if (isNameTooLong(name)) return false
  if (!name.trim()) toast('device_name_not')
  return Boolean(name.trim())
}
/** Whether the phone is online. If it isn't, the user is told. */
export function isOnline(): boolean {
  if (!netWorkStore.network.isNetConnected) toast('CURRENT_NETWORK_NOT_USABLE')
  return netWorkStore.network.isNetConnected
}

/** Loads the home again; the next page doesn't wait for it. */
export const loadHome = (): void =>
  void homepage().catch((error: unknown) => LogUtil.warn('RenameScreen ', 'homepage ', nameFailure(error)))

/** What is saved of a new device. */
export interface DeviceFields {
  deviceid: string
  name: string
  roomid?: string
  familyid?: string
}
/** The cloud's answer. `masterAccount`: the account that has the device already. */
export interface Reply {
  error?: number
  data?: { masterAccount?: string }
}
const hasWorked = (reply: { error?: number } | false | undefined): boolean =>
  Boolean(reply) && (reply as Reply).error === 0

/** The fields with which a device is saved. `from`: its present place. An empty `roomid` takes it out of its room. */
export function getFields(deviceid: string, name: string, { home, room }: Place, from: Place = {}): DeviceFields {
  const homeOfRoom = room && homeStore.homeList.find(({ roomList }) => roomList?.some(({ id }) => id === room))?.id
  const roomid = room ?? (from.room && '')
  return {
    deviceid,
    name,
    ...(roomid !== undefined && { roomid }),
    familyid: home ?? (homeOfRoom || homeStore.currentHome.id),
  }
}

/** Error codes of the cloud: the scanned device is in an account already. */
export const takenCodes: readonly number[] = [
  PairErrorCode.getRegionErrorCode().GSM_DEVICE.GSM_HAS_ADDED.CODE,
  408,
  409,
]

/** Makes a home the current one in the cloud. */
const switchInCloud = (id: string) => HomeHttp.httpSwitchHome({ id }).catch((error: { error?: number }) => error)

/**
 * Sends only what the user has changed. The cloud wants a name in any case: then the newest one is read first. Without an
 * answer the device is read again, as the change may have arrived.
 */
async function updateDevice(fields: DeviceFields, changed: Changed): Promise<Reply | false> {
  if (!changed.name && !changed.place) return { error: 0 }
  const { deviceid, name, roomid, familyid } = fields
  const newest = changed.name ? name : (await readDeviceSoon(deviceid))?.name || name
  const wish = {
    deviceid,
    name: newest,
    ...(changed.place && { ...(roomid !== undefined && { roomid }), ...(familyid && { familyid }) }),
  }
  const reply = await postDevice<Reply>('UPDATE_DEVICE_INFO', wish)
  if (reply) return reply
  const now = await readDeviceSoon(deviceid)
  const saved: Record<string, unknown> = { ...now, ...now?.family }
  return Object.entries(wish).every(([key, value]) => (saved[key] ?? '') === value) && { error: 0 }
}
/** Adds a scanned device. If it is the user's already, as after a lost answer, only its name and place are saved. */
async function addByCode(fields: DeviceFields, changed: Changed): Promise<Reply | false> {
  const reply = await postDevice<Reply>('ADD_SCANNED_DEVICE', fields)
  const error = getError(reply)
  const mayBeThere = error === undefined || takenCodes.includes(error)
  const found = mayBeThere ? await findAtHome(fields.deviceid) : undefined
  return found ? updateDevice(fields, changed) : (found ?? reply)
}

/**
 * Saves the device's name and place. If the user goes along to another home, that becomes the current one: in the cloud first,
 * and in the app once the device is there. If the device can't be moved, or the user has left the page meanwhile, the app
 * stays where it is. Returns the cloud's answer, or undefined if the home couldn't be changed.
 */
export async function saveDevice(
  path: 'ADD_SCANNED_DEVICE' | 'UPDATE_DEVICE_INFO',
  fields: DeviceFields,
  changed: Changed,
  goesAlong: () => boolean,
): Promise<Reply | false | undefined> {
  const { familyid } = fields
  const isElsewhere = goesAlong() && changed.place && familyid !== homeStore.currentHome.id
  const home = isElsewhere ? homeStore.homeList.find(({ id }) => id === familyid) : undefined
  const switched = home && (await switchInCloud(home.id))
  if (switched && !hasWorked(switched)) {
    tellCloudFailure(switched)
    return undefined
  }
  const reply = await (path === 'ADD_SCANNED_DEVICE' ? addByCode : updateDevice)(fields, changed)
  const hasMoved = home && hasWorked(reply) && goesAlong()
  if (home && !hasMoved) await switchInCloud(homeStore.currentHome.id)
  if (!hasWorked(reply)) return reply
  if (changed.name) ThingsStore.findDeviceEntityById(fields.deviceid)?.setThingName(fields.name)
  if (hasMoved) {
    chosenHome.next = home.id // a load that is under way would bring the old one back
    await homeStore.saveCurrentHomeById(home.id)
  }
  loadHome()
  thingEvents.thingsMoved.emit()
  return reply
}
