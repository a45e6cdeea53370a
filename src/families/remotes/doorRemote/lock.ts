import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { orNothing } from '../../../connectivity/http/failure'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { now } from '../../../core/util/now'
import type { Thing } from '../../../things/model/Thing'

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

/** What this phone has set while nobody heard it still counts, unless another phone has been later. */
export async function getLatestRunning(thing: Thing): Promise<void> {
  const stored = await DataStorageUtils.get<Lock>(keyOf(thing))
  const cloud = thing.tags.isLock
  const [mine, theirs] = [stored?.timestamp ?? 0, cloud?.timestamp ?? 0]
  if (stored && mine > theirs) {
    thing.tags.setIsLock(stored)
    await tellCloud(thing, stored)
  } else if (cloud && theirs > mine) await DataStorageUtils.save(keyOf(thing), cloud)
}
