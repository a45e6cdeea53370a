import { action, observable, observableRef, runInAction } from 'mobx'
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
/** The cloud has this long to say what a device is, in milliseconds. */
export const lookUpTime = 4000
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
  private readonly asked = new Set<string>()
  private readonly ends = new Set<ReturnType<typeof setTimeout>>()

  constructor(private readonly log: (record: object) => void) {}

  start = (): void => {
    if (this.isScanning) return
    runInAction(() => (this.isScanning = true))
    this.stopListening = onNativeEvent('EVENT_GET_VELMO_WIFI', (list) => {
      this.take(Array.isArray(list) ? list : [])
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
    for (const end of this.ends) clearTimeout(end)
    this.ends.clear()
    this.asked.clear()
    this.rescan = undefined
  }

  private take(list: readonly Hotspot[]): void {
    this.log({ current_step: 'AP_SCAN_VELMO_ING', ssidList: list })
    runInAction(() => {
      this.rows = this.rows.filter(({ ssid }) => list.some((one) => one.ssid === ssid))
      this.scanned = list
    })
    for (const found of list)
      if (!isHAPORNXWiFiSSID(found.ssid)) void this.lookUp(found)
      else if (!this.rows.some(({ ssid }) => ssid === found.ssid)) {
        this.deviceInfo[getIdFromSSID(found.ssid)] = { deviceSsidPwd: '' }
        this.show({ ssid: found.ssid, rssi: found.rssi, uiid: cameraUiid })
      }
  }
  /** A row keeps its first signal, and learns what it stands for when that is known. */
  @action private show(row: Hotspot): void {
    if (!this.isScanning || !this.scanned.some(({ ssid }) => ssid === row.ssid)) return
    const known = this.rows.find(({ ssid }) => ssid === row.ssid)
    const others = this.rows.filter((one) => one !== known)
    this.rows = [...others, { ...row, rssi: known?.rssi ?? row.rssi }].sort((a, b) => b.rssi - a.rssi)
    this.log({ current_step: 'AP_GET_FBBASE_INFO', VELMOItem: row })
  }

  /** All at once: a silent cloud holds up nobody. Who stays unknown is listed by its id, and asked for again. */
  private async lookUp({ ssid, rssi }: Hotspot): Promise<void> {
    const deviceid = getIdFromSSID(ssid)
    const isListed = this.rows.some((row) => row.ssid === ssid)
    if (this.asked.has(ssid) || (isListed && this.deviceInfo[deviceid])) return
    this.asked.add(ssid)
    const patience = setTimeout(() => this.show({ ssid, rssi }), lookUpTime)
    this.ends.add(patience)
    const reply = await PairHttpUtil.getDeviceFBInfo(deviceid)
    clearTimeout(patience)
    this.ends.delete(patience)
    this.asked.delete(ssid)
    if (!reply) return this.show({ ssid, rssi })
    if (reply.error !== 0) return // the cloud wouldn't take it
    const { uiid, productFullName } = reply.data ?? {}
    const known = { ...(uiid && { uiid: parseInt(uiid, 10) }), ...(productFullName && { productFullName }) }
    this.deviceInfo[deviceid] = { ...getAccessData(reply.data), ...known }
    this.show({ ssid, rssi, ...known })
  }
}

export const createLog =
  (tag: string, pairType: number) =>
  (record: object): void =>
    PairBurPointUtils._getFunctionByPairType(tag, pairType, record)
