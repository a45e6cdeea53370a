import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { isRecord } from '../../core/util/outside'
import { orNothing } from '../http/failure'
import { queryTimeZones, type TimeZoneEntry } from './regionHttp'

/** Loads the time zones that users can choose from, in display order, and stores them. */
export const TimeZoneList = {
  async refreshTimeZoneList(): Promise<TimeZoneEntry[]> {
    const reply = await orNothing('refreshTimeZoneList', queryTimeZones())
    if (!Array.isArray(reply?.data)) return []
    const zones = reply.data.filter(isRecord)
    void DataStorageUtils.save(StorageKeys.TIME_ZONE_LIST_CACHE, zones).catch(() => undefined) // the phone may be full
    return zones
  },
}

/** The stored time zones, or those of the cloud if none are stored. */
export const getTimeZoneList = async (): Promise<TimeZoneEntry[]> =>
  (await DataStorageUtils.get<TimeZoneEntry[]>(StorageKeys.TIME_ZONE_LIST_CACHE)) ?? TimeZoneList.refreshTimeZoneList()
