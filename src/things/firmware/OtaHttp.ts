import { nameFailure, readWhole } from '../../connectivity/http/failure'
import { request, send } from '../../connectivity/http/request'
import { otaBatch } from '../../core/config/firmware'
import { LogUtil } from '../../core/log/LogUtil'
import { isRecord } from '../../core/util/outside'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'

interface Question {
  model: string | undefined
  version: string
  deviceid: string
}
/** Newer firmware for one device. */
export interface OtaInfo {
  deviceid: string
  model: string
  version: string
  binList: unknown[]
  title?: string
  content?: string[]
}

const query = request<{ deviceInfoList: Question[]; method: string }, { otaInfoList?: OtaInfo[] }>({
  method: 'POST',
  path: 'DEVICE_OTA_QUERY',
})

/** Asks the cloud for newer firmware for some devices. Returns an empty list after a failure. */
async function askForBatch(deviceInfoList: Question[], onAnswer?: (deviceids: string[]) => void): Promise<OtaInfo[]> {
  try {
    const reply = await send(query, { deviceInfoList, method: 'cn.velmo.ota.queryInfo' })
    const { otaInfoList } = readWhole(reply, (data) => Array.isArray(data.otaInfoList))
    onAnswer?.(deviceInfoList.map(({ deviceid }) => deviceid))
    return otaInfoList!.filter(isRecord)
  } catch (error) {
    LogUtil.warn('OtaHttp ', nameFailure(error))
    return []
  }
}

/** Requests to the cloud about newer firmware. */
export const OtaHttp = {
  /**
   * Asks the cloud for newer firmware, for a batch of devices at a time. If a batch fails, the others go on. `onAnswer` gets
   * the ids of a batch that was answered. Throws if no device has reported its firmware.
   */
  async otaHttp(
    onAnswer?: (deviceids: string[]) => void,
    isWanted: (thing: Thing) => boolean = () => true,
  ): Promise<OtaInfo[]> {
    const all = ThingsStore.thingsList.filter(({ groupThing, fwVersion }) => !groupThing && fwVersion)
    if (!all.length) throw new Error('deviceInfoList is Empty')
    const devices = all
      .filter(isWanted)
      .map(({ extra, fwVersion, deviceid }) => ({ model: extra.model, version: fwVersion, deviceid }))
    const offers: OtaInfo[] = []
    for (let from = 0; from < devices.length; from += otaBatch)
      offers.push(...(await askForBatch(devices.slice(from, from + otaBatch), onAnswer)))
    return offers
  },
}
