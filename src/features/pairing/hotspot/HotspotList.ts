import { computed, observable, observableRef, runInAction } from 'mobx'
import { getDefaultAccess } from '../../../connectivity/pairing/accessData'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { getIdFromSSID, isHAPORNXWiFiSSID } from '../../../connectivity/pairing/wifiNames'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { AndroidReactModule } from '../../../native/general'
import { onNativeEvent } from '../../../native/events'
import { type DeviceRecords, type Product, products } from '../products'

/** The Wi-Fi network that a new device has opened, by which the phone can set it up. */
export interface Hotspot extends Product {
  ssid: string
  rssi: number
}

/** The type of the maker's own cameras. */
export const cameraUiid = 87
const rescanTime = 30_000
/** In ms. If nothing was found by then, the page says what to check. */
const notFoundAfter = 30_000
/** Milliseconds for asking the cloud how to join a device's network, while the user waits. */
const accessTimeout = 10_000

/** Identifies the device whose network the phone has joined, and says how to reach it there. */
export const getJoinedDevice = (deviceSSID: string, records: DeviceRecords): PairInfo => {
  const deviceid = getIdFromSSID(deviceSSID)
  const known = records[deviceid]
  const access = isHAPORNXWiFiSSID(deviceSSID) ? { deviceSsidPwd: '' } : (known ?? getDefaultAccess())
  return { ...access, deviceid, deviceSSID, isUnanswered: !known && products.isUnanswered(deviceid) }
}

/** Adds to `pairInfo` how to join the device's network: as the cloud says or, if it doesn't answer, as with older devices. */
export async function askHowToJoin(deviceSSID: string, pairInfo: PairInfo): Promise<PairInfo> {
  const ask = () => products.ask(getIdFromSSID(deviceSSID))
  if (!isHAPORNXWiFiSSID(deviceSSID)) await CommonUtils.timeoutCall(ask, accessTimeout).catch(() => undefined)
  return { ...pairInfo, ...getJoinedDevice(deviceSSID, products.getRecords()) }
}

/** Finds the networks of devices near the phone. A row keeps its place as long as its network is there. */
export class HotspotList {
  /** All networks that were found, each with its first signal. `rows` leaves out devices that the cloud refuses. */
  @observableRef accessor scanned: readonly Hotspot[] = []
  @observable accessor isScanning = false
  /** Nothing has been found for so long that the page says what to check. */
  @observable accessor isLate = false
  private rescan?: ReturnType<typeof setInterval>
  private lateTimer?: ReturnType<typeof setTimeout>
  private stopListening?: () => void

  constructor(private readonly log: (record: object) => void) {}

  start = (): void => {
    if (this.isScanning) return
    runInAction(() => (this.isScanning = true))
    this.stopListening = onNativeEvent('EVENT_GET_VELMO_WIFI', (list) => {
      this.update(Array.isArray(list) ? list : [])
      this.rescan ??= setInterval(() => AndroidReactModule.reStartScanWifiList(), rescanTime)
    })
    AndroidReactModule.registerWifiListReceiver()
    runInAction(() => (this.isLate = false))
    this.lateTimer = setTimeout(() => runInAction(() => (this.isLate = true)), notFoundAfter)
  }
  stop = (): void => {
    if (!this.isScanning) return
    runInAction(() => (this.isScanning = false))
    this.stopListening?.()
    AndroidReactModule.unRegisterWifiListReceiver()
    clearInterval(this.rescan)
    clearTimeout(this.lateTimer)
    this.rescan = undefined
  }

  /** The devices to show, the strongest signal first. */
  @computed get rows(): readonly Hotspot[] {
    return this.scanned
      .filter(({ ssid }) => !products.isRefused(getIdFromSSID(ssid)))
      .map((row) => ({
        ...row,
        ...(isHAPORNXWiFiSSID(row.ssid) ? { uiid: cameraUiid } : products.get(getIdFromSSID(row.ssid))),
      }))
      .sort((a, b) => b.rssi - a.rssi)
  }
  /** Takes over the networks that the phone sees now. */
  private update(list: readonly Hotspot[]): void {
    this.log({ current_step: 'AP_SCAN_VELMO_ING', ssidList: list })
    const identified = this.rows.filter(({ uiid }) => uiid).map(({ ssid }) => ssid)
    const findKnown = (found: Hotspot) => this.scanned.find(({ ssid }) => ssid === found.ssid)
    const isFirst = ({ ssid }: Hotspot, index: number) => list.findIndex((one) => one.ssid === ssid) === index
    // a phone may report a network twice
    runInAction(() => (this.scanned = list.filter(isFirst).map((found) => findKnown(found) ?? found)))
    for (const [index, { ssid }] of this.scanned.entries())
      if (!identified.includes(ssid)) void this.identifyDevice(ssid, index)
  }
  /** Asks the cloud what the device is, which its row then shows. Cameras are known by their network's name. */
  private async identifyDevice(ssid: string, index: number): Promise<void> {
    const findRow = () => this.rows.find((row) => row.ssid === ssid)
    if (isHAPORNXWiFiSSID(ssid))
      return this.log({ current_step: 'HAP_GET_WIFI_INFO', VELMOItem: findRow(), times: index })
    const deviceid = getIdFromSSID(ssid)
    const localFbBaseInfo = (await PairHttpUtil.hasDeviceFBInfoCache(deviceid)) ?? {}
    this.log({ current_step: 'GET_FBBASE_INFO_BY_DEVICEID', localFbBaseInfo, deviceid })
    await products.ask(deviceid)
    const response = products.getRecords()[deviceid]
    if (response) this.log({ current_step: 'AP_GET_FBBASE_INFO', VELMOItem: findRow(), response, times: index })
  }
}

/** Creates the function with which a page writes to the pairing log, by the way of pairing (`pairType`). */
export const createLog =
  (tag: string, pairType: number) =>
  (record: object): void =>
    PairBurPointUtils._getFunctionByPairType(tag, pairType, record)
