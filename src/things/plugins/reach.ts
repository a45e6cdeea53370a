import { isRecord } from '../../core/util/outside'
import { secretFields } from '../model/deviceSecrets'
import { findBehind } from '../model/findBehind'
import type { GroupEntity } from '../model/GroupEntity'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { DynamicDeviceHolder } from './pluginBridge'

// A plug-in may read and change only the device it was opened for, its group and its sub-devices; of its hub it may read the
// state. What belongs together is read from the other devices and their types, as a plug-in can write its own device's state.

const nobody = { own: new Set<string>(), hubs: new Set<string>() }
const toSet = (ids: readonly (string | undefined)[]) => new Set(ids.filter((id): id is string => Boolean(id)))

const findHubOf = ({ parentid = '' }: Thing): Thing | undefined => {
  const hub = ThingsStore.findDeviceEntityById(parentid)
  return hub?.template.device.isZigbee ? hub : undefined
}

function getReach(): typeof nobody {
  const opened = ThingsStore.findDeviceEntityByGroupIdOrDeviceId(DynamicDeviceHolder.getInstance().deviceId)
  if (!opened) return nobody
  const members = opened.groupThing ? (opened as GroupEntity).deviceList : [opened]
  const ids = members.flatMap(({ deviceid, devGroups = [] }) => [deviceid, ...devGroups.map(({ groupId }) => groupId)])
  return {
    own: toSet([opened.deviceid, opened.groupId, ...ids, ...findBehind(opened).map(({ deviceid }) => deviceid)]),
    hubs: toSet(members.map((member) => findHubOf(member)?.deviceid)),
  }
}
const ifOwn = <T extends Thing>(thing: T | undefined): T | undefined => {
  const { own } = getReach()
  return thing && (own.has(thing.deviceid) || own.has(thing.groupId)) ? thing : undefined
}

export const findDevice = (id: string): Thing | undefined => ifOwn(ThingsStore.findDeviceEntityById(id))
export const findGroup = (id: string): GroupEntity | undefined => ifOwn(ThingsStore.findDeviceEntityByGroupId(id))
export const findThing = (id: string): Thing | undefined => findGroup(id) ?? findDevice(id)
export const findHub = (id: string): Thing | undefined =>
  getReach().hubs.has(id) ? ThingsStore.findDeviceEntityById(id) : undefined
export const findToRead = (id: string): Thing | undefined => findThing(id) ?? findHub(id)

/** Fields of a state that tie devices to each other. */
const bonds = ['parentid', 'subDevices']
/** Whether a request would tie devices to each other, wherever it says so. */
export const writesBonds = (value: unknown): boolean =>
  Array.isArray(value)
    ? value.some(writesBonds)
    : isRecord(value) && Object.entries(value).some(([key, entry]) => bonds.includes(key) || writesBonds(entry))

/** Fields whose texts are devices, also those of other homes. */
const idField = /^(main)?_?(device|group)_?ids?(list)?$/i

/** Whether a record names a device that the plug-in has nothing to do with. */
export function namesOtherDevice(value: unknown, isReading = false): boolean {
  const { own, hubs } = getReach()
  const reach = new Set([...own, ...(isReading ? hubs : [])])
  const others = new Set(
    ThingsStore.thingsList.flatMap(({ deviceid, groupId }) => [deviceid, groupId]).filter((id) => id && !reach.has(id)),
  )
  const names = (one: unknown, isId: boolean): boolean => {
    if (typeof one === 'string') return others.has(one) || (isId && one !== '' && !reach.has(one))
    if (Array.isArray(one)) return one.some((entry) => names(entry, isId))
    return (
      isRecord(one) && Object.entries(one).some(([key, entry]) => others.has(key) || names(entry, idField.test(key)))
    )
  }
  return names(value, false)
}

const contacts = ['email', 'phoneNumber']

/**
 * A copy of an answer without what opens other devices or the account. In a browser a page can always carry away what it
 * knows, so it learns neither how people can be reached nor what other devices are called.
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
    return Object.fromEntries(
      Object.entries(one)
        .filter(([key]) => !secrets.includes(key))
        .map(([key, value]) => [key, hidden.includes(key) ? '' : copy(value, isOwn)]),
    )
  }
  return copy(answer, false)
}
