import { isRecord } from '../../core/util/outside'
import { secretFields } from '../model/deviceSecrets'
import type { GroupEntity } from '../model/GroupEntity'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { DynamicDeviceHolder } from './pluginBridge'

// A plug-in serves the device that it was opened for, with its group, its hub and what stands behind it. For all others in
// the home it is a stranger, whatever it asks.

function getReach(): Set<string> {
  const own = ThingsStore.findDeviceEntityByGroupIdOrDeviceId(DynamicDeviceHolder.getInstance().deviceId)
  if (!own) return new Set()
  const members = own.groupThing ? (own as GroupEntity).deviceList : [own]
  const ids = members.flatMap(({ deviceid, parentid, devGroups = [], subDevices = [] }) => [
    deviceid,
    parentid,
    ...devGroups.map(({ groupId }) => groupId),
    ...subDevices.map((sub) => sub?.deviceid),
  ])
  const behind = ThingsStore.getDevices().filter(({ parentid }) => parentid && parentid === own.deviceid)
  return new Set(
    [own.deviceid, own.groupId, ...ids, ...behind.map(({ deviceid }) => deviceid)].filter(Boolean) as string[],
  )
}
const ifNear = <T extends Thing>(thing: T | undefined): T | undefined => {
  const reach = getReach()
  return thing && (reach.has(thing.deviceid) || reach.has(thing.groupId)) ? thing : undefined
}

export const findDevice = (id: string): Thing | undefined => ifNear(ThingsStore.findDeviceEntityById(id))
export const findGroup = (id: string): GroupEntity | undefined => ifNear(ThingsStore.findDeviceEntityByGroupId(id))
export const findThing = (id: string): Thing | undefined => findGroup(id) ?? findDevice(id)

/** Fields whose texts are devices, also those of other homes. */
const idField = /^(main)?_?(device|group)_?ids?(list)?$/i

/** Whether a record names a device that the plug-in has nothing to do with. */
export function namesStranger(value: unknown): boolean {
  const reach = getReach()
  const strangers = new Set(
    ThingsStore.thingsList.flatMap(({ deviceid, groupId }) => [deviceid, groupId]).filter((id) => id && !reach.has(id)),
  )
  const names = (one: unknown, isId: boolean): boolean => {
    if (typeof one === 'string') return strangers.has(one) || (isId && one !== '' && !reach.has(one))
    if (Array.isArray(one)) return one.some((entry) => names(entry, isId))
    return (
      isRecord(one) && Object.entries(one).some(([key, entry]) => strangers.has(key) || names(entry, idField.test(key)))
    )
  }
  return names(value, false)
}

/** A copy of an answer without what opens other devices or the account. */
export function withoutSecrets(answer: unknown): unknown {
  const reach = getReach()
  // a record without an id belongs to the device around it
  const copy = (one: unknown, isAroundNear: boolean): unknown => {
    if (Array.isArray(one)) return one.map((entry) => copy(entry, isAroundNear))
    if (!isRecord(one)) return one
    const { deviceid } = one as { deviceid?: string }
    const isNear = deviceid === undefined ? isAroundNear : reach.has(deviceid)
    const secrets = ['at' in one && 'rt' in one ? ['at', 'rt'] : [], isNear ? [] : secretFields].flat()
    return Object.fromEntries(
      Object.entries(one).flatMap(([key, value]) => (secrets.includes(key) ? [] : [[key, copy(value, isNear)]])),
    )
  }
  return copy(answer, false)
}
