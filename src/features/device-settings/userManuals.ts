/*
 * Keeps the user manuals in one observable map that readers such as `useLateHelp` can react to. A
 * load fills the map from storage first and then corrects it with the cloud's answer, which also
 * decides what stays stored.
 */
import { observable, runInAction } from 'mobx'
import { nameFailure } from '../../connectivity/http/failure'
import { ThingHttp, type UserManual } from '../../connectivity/devices/ThingHttp'
import { LogUtil } from '../../core/log/LogUtil'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import type { Thing } from '../../things/model/Thing'

/** The manuals by device id. */
const manuals = observable.map<string, UserManual>({}, { deep: false })

export const getUserManual = ({ deviceid }: Thing): UserManual | undefined => manuals.get(deviceid)

/**
 * Without a manual the entry is deleted, so `getUserManual` gives undefined again and observers
 * hear of it.
 */
const show = (id: string, manual?: UserManual | null) =>
  runInAction(() => (manual ? manuals.set(id, manual) : manuals.delete(id)))

/** Loads a device's manual. The stored one is shown until the cloud answers. */
export async function loadUserManual({ deviceid, groupThing }: Thing): Promise<void> {
  if (groupThing) return
  const key = StorageKeys.USER_MANUAL + deviceid
  try {
    const asked = ThingHttp.getUserManual({ thingList: [{ id: deviceid }] })
    // The request runs while storage is being read. If it fails before `await asked` is reached,
    // this handler keeps the rejection from counting as unhandled; the await below still throws
    // it.
    asked.catch(() => undefined) // handled below
    const stored = await DataStorageUtils.get<UserManual>(key)
    if (stored) show(deviceid, stored)
    const { error, data } = await asked
    if (error !== 0) throw { error }
    const manual = data?.thingList?.[0]?.userManual
    // An answer without a manual also takes away the stored one that was just shown. A failed
    // request skips this, so the stored one stays.
    show(deviceid, manual)
    if (manual) await DataStorageUtils.save(key, manual)
    else if (stored) await DataStorageUtils.delete(key)
  } catch (error) {
    LogUtil.info('loadUserManual ', deviceid, ' ', nameFailure(error))
  }
}
