import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { orNothing } from '../http/failure'
import { queryTimeZones, type TimeZoneEntry } from './regionHttp'

/** The time zones that people can choose from, in display order; kept from the last launch while the cloud is silent. */
export const TimeZoneList = {
  async refreshTimeZoneList(): Promise<TimeZoneEntry[]> {
    const reply = await orNothing('refreshTimeZoneList', queryTimeZones())
    if (!Array.isArray(reply?.data)) return []
    await DataStorageUtils.save(StorageKeys.TIME_ZONE_LIST_CACHE, reply.data)
    return reply.data
  },
}

export const getTimeZoneList = async (): Promise<TimeZoneEntry[]> =>
  (await DataStorageUtils.get<TimeZoneEntry[]>(StorageKeys.TIME_ZONE_LIST_CACHE)) ?? TimeZoneList.refreshTimeZoneList()
