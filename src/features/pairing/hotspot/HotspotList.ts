import { observable, observableRef, runInAction } from 'mobx'
import { type AccessData, getAccessData, getDefaultAccess } from '../../../connectivity/pairing/accessData'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { getIdFromSSID, isHAPORNXWiFiSSID } from '../../../connectivity/pairing/wifiNames'
import { AndroidReactModule } from '../../../native/general'
import { onNativeEvent } from '../../../native/events'

export interface Hotspot {
  ssid: string
  rssi: number
  uiid?: number
  productFullName?: string
}
export type DeviceRecords = Record<string, Partial<AccessData> & { uiid?: number; productFullName?: string }>

export const cameraUiid = 87
const rescanTime = 30_000
/** Nothing came in this time: it is said what to look at. */
const notFoundAfter = 30_000

/** What the next page must know of the device that the phone has joined. */
export const getJoined = (deviceSSID: string, records: DeviceRecords): PairInfo => {
  const deviceid = getIdFromSSID(deviceSSID)
  return { ...(records[deviceid] ?? getDefaultAccess()), deviceid, deviceSSID }
}

/** The devices' networks around the phone. A row keeps its place as long as its network is there. */
export class HotspotList {
  @observableRef accessor rows: readonly Hotspot[] = []
  /** As they came, also those that the cloud knows nothing of. */
  @observableRef accessor scanned: readonly Hotspot[] = []
  @observable accessor isScanning = false
  @observable accessor isLate = false
  readonly deviceInfo: DeviceRecords = {}
  private rescan?: ReturnType<typeof setInterval>
  private patience?: ReturnType<typeof setTimeout>
  private stopListening?: () => void
  private last: Promise<void> = Promise.resolve()

  constructor(private readonly log: (record: object) => void) {}

  start = (): void => {
    if (this.isScanning) return
    runInAction(() => (this.isScanning = true))
    this.stopListening = onNativeEvent('EVENT_GET_VELMO_WIFI', (list) => {
      // one list after the other, so that no network gets two rows
      this.last = this.last.then(() => this.take(Array.isArray(list) ? list : []))
      this.rescan ??= setInterval(() => AndroidReactModule.reStartScanWifiList(), rescanTime)
    })
    AndroidReactModule.registerWifiListReceiver()
    runInAction(() => (this.isLate = false))
    this.patience = setTimeout(() => runInAction(() => (this.isLate = true)), notFoundAfter)
  }
  stop = (): void => {
    if (!this.isScanning) return
    runInAction(() => (this.isScanning = false))
    this.stopListening?.()
    AndroidReactModule.unRegisterWifiListReceiver()
    clearInterval(this.rescan)
    clearTimeout(this.patience)
    this.rescan = undefined
  }

  private async take(list: readonly Hotspot[]): Promise<void> {
    this.log({ current_step: 'AP_SCAN_VELMO_ING', ssidList: list })
    runInAction(() => {
      this.rows = this.rows.filter(({ ssid }) => list.some((one) => one.ssid === ssid))
      this.scanned = list
    })
    for (const [times, { ssid, rssi }] of list.entries()) {
      if (!this.isScanning) return
      if (this.rows.some((row) => row.ssid === ssid)) continue
      const row = isHAPORNXWiFiSSID(ssid) ? this.readCamera(ssid, rssi) : await this.readDevice(ssid, rssi)
      if (!row) continue
      this.log({ current_step: 'AP_GET_FBBASE_INFO', VELMOItem: row, times })
      runInAction(() => (this.rows = [...this.rows, row].sort((a, b) => b.rssi - a.rssi)))
    }
  }
  private readCamera(ssid: string, rssi: number): Hotspot {
    this.deviceInfo[getIdFromSSID(ssid)] = { deviceSsidPwd: '' }
    return { ssid, rssi, uiid: cameraUiid }
  }
  private async readDevice(ssid: string, rssi: number): Promise<Hotspot | undefined> {
    const deviceid = getIdFromSSID(ssid)
    const reply = await PairHttpUtil.getDeviceFBInfo(deviceid)
    if (!reply || reply.error !== 0) return undefined // asked for again with the next list
    const { uiid, productFullName } = reply.data ?? {}
    const known = { ...(uiid && { uiid: parseInt(uiid, 10) }), ...(productFullName && { productFullName }) }
    this.deviceInfo[deviceid] = { ...getAccessData(reply.data), ...known }
    return { ssid, rssi, ...known }
  }
}

export const createLog =
  (tag: string, pairType: number) =>
  (record: object): void =>
    PairBurPointUtils._getFunctionByPairType(tag, pairType, record)
