import dayjs from 'dayjs'
import { request, type Result, send } from '../../../../connectivity/http/request'
import { nameFailure } from '../../../../core/errors/nameFailure'
import { LogUtil } from '../../../../core/log/LogUtil'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import type { SignOutStep } from '../../../../core/slots'
import { DataStorageUtils } from '../../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../../core/storage/StorageKeys'
import { now } from '../../../../core/util/now'
import type { History } from './normaliseHistory'

/** One reading as it was reported; "--" where there was none. */
export interface RawReading {
  date: string
  time: string
  temperature: number | string
  humidity: number | string
}
interface Fields {
  deviceid: string
  last: string
  format: 'statistics' | 'origin'
}
type Data = History & { originalTempHumHistory?: RawReading[] }

const readings = request<Fields, Data>({ method: 'GET', path: 'GET_DEVICE_TEMP_HUM_HISTORY' })

/** The cloud's answer, also a refusal; nothing when there is none. */
export async function getDeViceTempAndHum({
  deviceid,
  format = 'statistics',
}: Pick<Fields, 'deviceid'> & Partial<Pick<Fields, 'format'>>): Promise<Result<Data> | null> {
  try {
    return await send(readings, { deviceid, last: dayjs(now()).format('YYYY-MM-DDTHH:mm:ssZ'), format })
  } catch (error) {
    LogUtil.warn('readings ', deviceid, ' ', nameFailure(error))
    return null
  }
}

/** What the cloud has told, and when. */
export interface KnownHistory {
  date: number
  data: History
}
const { UJM8_CHART_DATA: key } = StorageKeys

/** The history of a device as the cloud has last told it; nothing for one that was never read. */
export async function readKnownHistory(deviceid: string): Promise<KnownHistory | undefined> {
  const known = await DataStorageUtils.get<Record<string, KnownHistory>>(key)
  return known?.[deviceid]
}

/** The history as it is now, or as it was last known. */
export async function readHistory(deviceid: string): Promise<{ history?: KnownHistory; isNew: boolean }> {
  const { apikey } = currentUserStore
  const answer = await getDeViceTempAndHum({ deviceid })
  if (apikey !== currentUserStore.apikey) return { isNew: false }
  if (answer?.error === 0 && answer.data) {
    const history = { date: now(), data: answer.data }
    void DataStorageUtils.update(key, { [deviceid]: history }).catch(() => undefined)
    return { history, isNew: true }
  }
  return { history: await readKnownHistory(deviceid), isNew: false }
}

const forget = () => DataStorageUtils.delete(key)
export const historySignOut: SignOutStep = { name: 'readings', logout: forget, clear: forget }
