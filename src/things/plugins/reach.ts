import { getEncryptedAccountHaveHaveCountryCode } from '../../core/session/accountText'
import { isRecord, toText } from '../../core/util/outside'
import { secretFields } from '../model/deviceSecrets'
import { findBehind } from '../model/findBehind'
import type { GroupEntity } from '../model/GroupEntity'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { DynamicDeviceHolder } from './pluginBridge'

// A plug-in may read and change only the device it was opened for, its group and its sub-devices; of its hub it may read the
// state. What belongs together is read from the other devices and their types, as a plug-in can write its own device's state.

/** What may be reached while no plug-in is open. */
const nothing = { own: new Set<string>(), hubs: new Set<string>() }
const toSet = (ids: readonly (string | undefined)[]) => new Set(ids.filter((id): id is string => Boolean(id)))

const findHubOf = ({ parentid = '' }: Thing): Thing | undefined => {
  const hub = ThingsStore.findDeviceEntityById(parentid)
  return hub?.template.device.isZigbee ? hub : undefined
}

/** The ids that the open plug-in may change (`own`), and those of hubs whose state it may read. */
function getReach(): typeof nothing {
  const opened = ThingsStore.findDeviceEntityByGroupIdOrDeviceId(DynamicDeviceHolder.getInstance().deviceId)
  if (!opened) return nothing
  const members = opened.groupThing ? (opened as GroupEntity).deviceList : [opened]
  const ids = members.flatMap(({ deviceid, devGroups = [] }) => [deviceid, ...devGroups.map(({ groupId }) => groupId)])
  return {
    own: toSet([opened.deviceid, opened.groupId, ...ids, ...findBehind(opened).map(({ deviceid }) => deviceid)]),
    hubs: toSet(members.map((member) => findHubOf(member)?.deviceid)),
  }
}
/** The thing if the open plug-in may change it. */
const onlyOwn = <T extends Thing>(thing: T | undefined): T | undefined => {
  const { own } = getReach()
  return thing && (own.has(thing.deviceid) || own.has(thing.groupId)) ? thing : undefined
}

/** Finds a device that the open plug-in may change. */
export const findDevice = (id: string): Thing | undefined => onlyOwn(ThingsStore.findDeviceEntityById(id))
/** Finds a group that the open plug-in may change. */
export const findGroup = (id: string): GroupEntity | undefined => onlyOwn(ThingsStore.findDeviceEntityByGroupId(id))
/** Finds a device or group that the open plug-in may change. */
export const findThing = (id: string): Thing | undefined => findGroup(id) ?? findDevice(id)
/** Finds the hub of the plug-in's device, of which the plug-in may only read the state. */
export const findHub = (id: string): Thing | undefined =>
  getReach().hubs.has(id) ? ThingsStore.findDeviceEntityById(id) : undefined
/** Finds a thing whose state the open plug-in may read. */
export const findReadable = (id: string): Thing | undefined => findThing(id) ?? findHub(id)

/** Fields that say which devices belong to which hub. */
const bonds = ['parentid', 'subDevices']
/** Whether a request would change which devices belong to which hub. */
export const writesBonds = (value: unknown): boolean =>
  Array.isArray(value)
    ? value.some(writesBonds)
    : isRecord(value) && Object.entries(value).some(([key, entry]) => bonds.includes(key) || writesBonds(entry))

/** The names of fields that hold ids of devices. */
const idField = /^(main)?_?(device|group)_?ids?(list)?$/i

/** Whether a request names a device that the plug-in may not change, or may not read if `isReading`. */
export function namesOtherDevice(value: unknown, isReading = false): boolean {
  const { own, hubs } = getReach()
  const reach = new Set([...own, ...(isReading ? hubs : [])])
  const others = new Set(
    ThingsStore.thingsList.flatMap(({ deviceid, groupId }) => [deviceid, groupId]).filter((id) => id && !reach.has(id)),
  )
  const containsOther = (one: unknown, isId: boolean): boolean => {
    if (typeof one === 'string') return others.has(one) || (isId && one !== '' && !reach.has(one))
    if (Array.isArray(one)) return one.some((entry) => containsOther(entry, isId))
    return (
      isRecord(one) &&
      Object.entries(one).some(([key, entry]) => others.has(key) || containsOther(entry, idField.test(key)))
    )
  }
  return containsOther(value, false)
}

const contacts = ['email', 'phoneNumber']

/**
 * Copies an answer without the keys to other devices or the account. A plug-in could send what it knows anywhere, so it gets
 * neither people's contacts nor the names of other devices.
 */
export function withoutSecrets(answer: unknown): unknown {
  const { own } = getReach()
  // a record without an id belongs to the device around it
  const copy = (one: unknown, isAroundOwn: boolean): unknown => {
    if (Array.isArray(one)) return one.map((entry) => copy(entry, isAroundOwn))
    if (!isRecord(one)) return one
    const { deviceid } = one as { deviceid?: string }
    const isOwn = deviceid === undefined ? isAroundOwn : own.has(deviceid)
    const isOther = deviceid !== undefined && !isOwn
    const secrets = ['at' in one && 'rt' in one ? ['at', 'rt'] : [], isOwn ? [] : secretFields].flat()
    const hidden = [...contacts, ...(isOther ? ['name'] : [])]
    const copyField = (key: string, value: unknown): unknown => {
      if (hidden.includes(key)) return ''
      // the account in a device’s history: the plug-in may show who has switched it
      return key === 'opsAccount' ? getEncryptedAccountHaveHaveCountryCode(toText(value)) : copy(value, isOwn)
    }
    return Object.fromEntries(
      Object.entries(one)
        .filter(([key]) => !secrets.includes(key))
        .map(([key, value]) => [key, copyField(key, value)]),
    )
  }
  return copy(answer, false)
}
