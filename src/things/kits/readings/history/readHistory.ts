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
  /** The moment at which the history ends: now. */
  last: string
  /** The readings by hour, day and month, or each one as it was reported. */
  format: 'statistics' | 'origin'
}
type Data = History & { originalTempHumHistory?: RawReading[] }

const readingsRequest = request<Fields, Data>({ method: 'GET', path: 'GET_DEVICE_TEMP_HUM_HISTORY' })

/** Asks the cloud for a device's readings. The answer may be a refusal; null if there is none. */
export async function getDeViceTempAndHum({
  deviceid,
  format = 'statistics',
}: Pick<Fields, 'deviceid'> & Partial<Pick<Fields, 'format'>>): Promise<Result<Data> | null> {
  try {
    return await send(readingsRequest, { deviceid, last: dayjs(now()).format('YYYY-MM-DDTHH:mm:ssZ'), format })
  } catch (error) {
    LogUtil.warn('readings ', deviceid, ' ', nameFailure(error))
    return null
  }
}

/** A history from the cloud, and when it was sent. */
export interface KnownHistory {
  date: number
  data: History
}
const { UJM8_CHART_DATA: key } = StorageKeys

/** The history of a device that the phone has stored last; undefined if it was never read. */
export async function readKnownHistory(deviceid: string): Promise<KnownHistory | undefined> {
  const known = await DataStorageUtils.get<Record<string, KnownHistory>>(key)
  return known?.[deviceid]
}

/** Reads the history of a device from the cloud. If that fails, it is the stored one. */
export async function readHistory(deviceid: string): Promise<{ history?: KnownHistory; isNew: boolean }> {
  const { userId } = currentUserStore
  const answer = await getDeViceTempAndHum({ deviceid })
  if (userId !== currentUserStore.userId) return { isNew: false }
  if (answer?.error === 0 && answer.data) {
    const history = { date: now(), data: answer.data }
    void DataStorageUtils.update(key, { [deviceid]: history }).catch(() => undefined)
    return { history, isNew: true }
  }
  return { history: await readKnownHistory(deviceid), isNew: false }
}

const forget = () => DataStorageUtils.delete(key)
export const historySignOut: SignOutStep = { name: 'readings', logout: forget, clear: forget }
