import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { orNothing } from '../../../connectivity/http/failure'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { now } from '../../../core/util/now'
import { toRecord } from '../../../core/util/outside'
import { readItem } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'

// The door itself knows no lock: that its keys are dead is agreed between the phones, which keep the newest record.

interface Lock {
  value: boolean
  timestamp?: number
}
const keyOf = ({ deviceid }: Thing): string => `isLock_213_${deviceid}`

export const isDoorLocked = ({ tags }: Thing): boolean => Boolean(tags.isLock?.value)

async function tellCloud(thing: Thing, isLock: Lock): Promise<void> {
  if (!netWorkStore.network.isNetConnected) return
  const { deviceid } = thing
  await orNothing('lock', ThingHttp.saveTags(thing, { deviceid, type: 'merge', tags: { isLock } }))
}

export function setDoorLock(thing: Thing, value: boolean): void {
  const lock = { value, timestamp: now() }
  thing.tags.setIsLock(lock)
  void DataStorageUtils.save(keyOf(thing), lock)
  void tellCloud(thing, lock)
}

const isNewer = (one?: Lock, other?: Lock): boolean => (one?.timestamp ?? 0) > (other?.timestamp ?? 0)

/**
 * What this phone has set while nobody heard it still counts, unless another phone has been later. The cloud is asked
 * first: what this phone knows of it may be older than both.
 */
export async function getLatestRunning(door: Thing): Promise<void> {
  const readTags = () => (findCurrent(door) ?? door).tags
  const stored = await DataStorageUtils.get<Lock>(keyOf(door))
  if (stored && isNewer(stored, readTags().isLock)) readTags().setIsLock(stored)
  const item = netWorkStore.network.isNetConnected && (await orNothing('lock', readItem(door)))
  if (!item) return
  const { isLock: cloud } = toRecord(item['tags'])
  const own = readTags().isLock // somebody may have pressed a key meanwhile
  if (own && isNewer(own, cloud)) await tellCloud(door, own)
  else if (cloud) {
    readTags().setIsLock(cloud)
    await DataStorageUtils.save(keyOf(door), cloud)
  }
}
