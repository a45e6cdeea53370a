import { bluetoothSettings } from '../../core/config/bluetooth'
import { attempt } from '../../core/launch/attempt'
import { LogUtil } from '../../core/log/LogUtil'
import { CommonUtils } from '../../core/util/CommonUtils'
import { createUUID } from '../../core/util/identifiers'
import {
  type BleIdentity,
  BLEPairModule,
  BLEReactModule,
  type JoinAnswer,
  type WifiEntry,
} from '../../native/bluetooth'
import { AndroidReactModule } from '../../native/general'
import { phone } from '../../native/phone'
import { getHttpContext } from '../http/context'
import { V1ApiPaths } from '../http/paths'
import { getDispatchAddress, registerDeviceOnce, type Registration } from './deviceRequests'
import { hotspotVisit } from './hotspotVisit'
import { PairErrorCode, type PairErrorEntry } from './PairErrorCode'
import { type FactoryInfo, PairHttpUtil } from './PairHttpUtil'
import { type PairInfo, PairStepFactory } from './PairTask'
import { PairUtils } from './PairUtils'

const tag = 'BlueToothPairStepFactory '
const { timeoutCall } = CommonUtils
const connectAttempts = 5
/** Time limits of the steps, in milliseconds. */
const times = { connect: 10_000, authorise: 20_000, wifi: 30_000, ask: 6000, scanGrace: 5000 }
/** How long a search for devices lasts, in seconds. */
const scanTime = 60
const longScanTime = 180
/** Messages of errors with which a search ends. */
export const SCAN_ENDED = 'SCAN_BLE_TIMEOUT'
export const BLUETOOTH_OFF = 'NOT_OPEN_BLUETOOTH'

/** The Wi-Fi networks that a device sees, or only their number. Undefined if it doesn't answer. */
type WifiSearch = WifiEntry[] | number | undefined
/** `bleType` of the maker's own devices, and of all others. */
const makers = 'qx'
const others = 'opl'

export const isDeviceId = (text: unknown): boolean => /^[a-z\d]+$/i.test(String(text))
const idMark = 'qx_'
/** The device id in the Bluetooth name of one of the maker's own devices. */
export function getAdvertisedId(name = ''): string | undefined {
  const [, ...rest] = name.split(idMark)
  const id = rest.join(idMark)
  return isDeviceId(id) ? id : undefined
}

const isMakers = ({ bleType }: PairInfo): boolean => bleType === makers
const getMode = ({ pairMode }: PairInfo): number => parseInt(pairMode, 10)

// Secrets for devices of type "qx" are enciphered with the device's own key.

const withKey = ({ iv, secretKey }: PairInfo, data: string) => ({ iv, key: secretKey as string, data })
const encipher = (info: PairInfo, data: string): string => PairUtils.encryptionData(withKey(info, data))
const decipher = (info: PairInfo, data: string): string => PairUtils.decryptionData(withKey(info, data))

const getScanner = () => (phone.isAndroid ? AndroidReactModule : BLEReactModule)
export const stopScan = (): void => getScanner().stopScanBLE()

/** Disconnects, and cancels all pending requests. */
function dropLink(isOfMaker: boolean): void {
  if (phone.isAndroid && isOfMaker) {
    BLEPairModule.stopAllCommand()
    BLEPairModule.disconnect()
  } else {
    BLEReactModule.stopAllCommod()
    BLEReactModule.disconnect()
  }
}

/** The address to which devices without a lasting connection report. */
const getReportAddress = (): string => getHttpContext().config.v1api + V1ApiPaths.DOOR_UPLOAD_STATUS

/**
 * Adds a device over Bluetooth. "qx" are the maker's own devices, which have a key from the factory; "opl" are all others,
 * with which nothing is encrypted.
 */
export class BlueToothPairStepFactory extends PairStepFactory {
  static readonly QX_BLUE_PAIR_TYPE = makers
  static readonly OPL_BLUE_PAIR_TYPE = others
  /** The steps of adding a device: each is the name of a method below. */
  static readonly BLUE_TOOTH_STEP = {
    START_SCAN_BLUE_TOOTH_DEVICE: 'startScanBlueToothDevice',
    START_FUSE_SCAN_BLUE_TOOTH_DEVICE: 'startFuseScanBlueToothDevice',
    GET_DEVICE_META_FROM_SERVER: 'getDeviceMetaFromServer',
    CONNECT_BLUE_TOOTH_DEVICE: 'connectBlueToothDevice',
    BLUE_TOOTH_AUTHENTICATION: 'blueToothAuthentication',
    BLUE_TOOTH_CONFIRM_AUTH: 'blueToothConfirmAuth',
    START_SEARCH_WIFI: 'startSearchWifi',
    DEVICE_CONNECT_WIFI: 'deviceConnectWifi',
    GET_DEVICE_META_FROM_DEVICE: 'getDeviceMetaFromDevice',
    REGISTER_DEVICE_TO_SERVER: 'registerDeviceToServer',
    SEND_INFO_TO_DEVICE: 'sendInfoToDevice',
  } as const
  private hasLink = false
  private isScanning = false

  startScanBlueToothDevice = () => this.scan(scanTime)
  /** A longer search, for the page that adds several devices. */
  startFuseScanBlueToothDevice = () => this.scan(longScanTime)
  /** Searches for devices, which come as events. Resolves with an error if Bluetooth is off. */
  private async scan(seconds: number): Promise<string | Error | undefined> {
    const start = () => getScanner().startScanBLE(seconds)
    this.isScanning = true
    try {
      return await timeoutCall(start, seconds * 1000 + times.scanGrace)
    } catch (error) {
      LogUtil.warn(tag, 'scan ', (error as Error)?.message)
      return (error as Error)?.message === BLUETOOTH_OFF ? (error as Error) : undefined
    } finally {
      this.isScanning = false
    }
  }

  /** Reads the factory record of a device. False for an invalid id, as devices can advertise any name. */
  getDeviceMetaFromServer = async ({ deviceid }: PairInfo): Promise<FactoryInfo | false> =>
    isDeviceId(deviceid) && PairHttpUtil.getDeviceFBInfo(deviceid)

  /** Connects to the device, with several tries. After the last failure returns, on Android, the state of the connection. */
  async connectBlueToothDevice(info: PairInfo): Promise<unknown> {
    const { mac } = info['bleDeviceItem'] as { mac: string }
    const isOverPairModule = phone.isAndroid && isMakers(info)
    const connect = async () =>
      (await (isOverPairModule
        ? BLEPairModule.connectBLEDevice(mac, getMode(info) as 2)
        : BLEReactModule.connectBLE(mac))) ?? true
    this.hasLink = true
    for (let count = 0; count < connectAttempts && !this.end; count++) {
      const answer = await attempt('Bluetooth: connect', () => timeoutCall(connect, times.connect))
      if (answer !== undefined) return answer
    }
    if (phone.isIOS || this.end) return undefined
    this.disConnectBle()
    const module = isOverPairModule ? BLEPairModule : BLEReactModule
    const state = await attempt('Bluetooth: connection state', () =>
      timeoutCall(() => module.getConnectionState(), times.ask),
    )
    return { errorMessage: state ?? '' }
  }

  /** Exchanges random codes with the device, from which `blueToothConfirmAuth` makes the proof of the key. */
  async blueToothAuthentication(info: PairInfo): Promise<{ app_uuid?: string; device_uuid?: string }> {
    if (!info['secretKey']) {
      this.disConnectBle()
      return {}
    }
    const app_uuid = createUUID()
    const device_uuid = await attempt('Bluetooth: authentication', async () => {
      const code = encipher(info, app_uuid)
      return decipher(info, await timeoutCall(() => BLEPairModule.blueToothAuth(code), times.authorise))
    })
    if (device_uuid === undefined) return this.dropLinkAndReturn({ app_uuid: '', device_uuid: '' })
    return device_uuid ? { app_uuid, device_uuid } : this.dropLinkAndReturn({ app_uuid, device_uuid })
  }
  /** Sends both codes back, which proves that the phone has the device's key. */
  async blueToothConfirmAuth(info: PairInfo): Promise<unknown> {
    const answer = await attempt('Bluetooth: confirmation', () => {
      const token = encipher(info, `${info['app_uuid']}_${info['device_uuid']}`)
      return timeoutCall(() => BLEPairModule.blueToothConfirmAuth(token), times.authorise)
    })
    return answer || this.dropLinkAndReturn(answer ?? null)
  }
  /** Disconnects, and returns the answer. */
  private dropLinkAndReturn<T>(answer: T): T {
    this.disConnectBle()
    return answer
  }

  /** The Wi-Fi networks that the device sees. If that takes too long, only how many it has found. */
  async startSearchWifi(info: PairInfo): Promise<WifiSearch> {
    const search = () =>
      isMakers(info) ? BLEPairModule.scanWifiList(info['scan_type'] ?? 0) : BLEReactModule.scanWifiList()
    const list = await attempt('Bluetooth: search Wi-Fi', () => timeoutCall(search, times.wifi))
    if (list) return list
    const module = isMakers(info) ? BLEPairModule : BLEReactModule
    return attempt('Bluetooth: count Wi-Fi', () => timeoutCall(() => module.getWifiListSize(), times.ask))
  }

  /** Tells the device to join the home Wi-Fi. */
  deviceConnectWifi(info: PairInfo): Promise<JoinAnswer | undefined> {
    const { ssid, bssid, password = '', connected = 0 } = info
    const join = () => {
      if (!isMakers(info))
        return bssid ? BLEReactModule.connectWifi(bssid, password) : BLEReactModule.connectWifiBySsid(ssid, password)
      const secret = password && encipher(info, password) // an open network has none to encipher
      return bssid
        ? BLEPairModule.connectWifi(bssid, secret, connected)
        : BLEPairModule.connectWifiBySsid(ssid, secret, connected)
    }
    return attempt('Bluetooth: join Wi-Fi', () => timeoutCall(async () => join(), times.wifi))
  }

  getDeviceMetaFromDevice = (info: PairInfo): Promise<BleIdentity | undefined> =>
    attempt('Bluetooth: identity', async () => {
      const module = isMakers(info) ? BLEPairModule : BLEReactModule
      const identity = await timeoutCall(() => module.getDeviceInfo(), times.ask)
      if (!identity || !isMakers(info)) return identity
      // some have no chip id; their key is enciphered all the same
      const { apikey, chipid } = identity
      return {
        ...identity,
        ...(apikey && { apikey: decipher(info, apikey) }),
        ...(chipid && { chipid: decipher(info, chipid) }),
      }
    })

  /** Adds the device to the user's account, once the phone is back on the home Wi-Fi. */
  registerDeviceToServer = (info: PairInfo): Promise<Registration | false> =>
    hotspotVisit.askWhenHome(
      () => !this.end,
      () => registerDeviceOnce(info),
    )

  /** Tells the device the address of its cloud. One that is only controlled over Bluetooth also gets its owner's key. */
  async sendInfoToDevice(info: PairInfo): Promise<unknown> {
    const send = () => {
      if (!isMakers(info)) return BLEReactModule.postNetInfo(getReportAddress())
      const mode = getMode(info)
      const address = mode === PairUtils.PAIR_MODE_BLE_HTTP ? getReportAddress() : getDispatchAddress()
      const userKey = mode === PairUtils.PAIR_MODE_BLE_CONTROL ? encipher(info, info['userApiKey']) : null
      return BLEPairModule.postNetInfo(address, userKey)
    }
    if (isMakers(info) && info['pairMode'] === undefined) return false
    const answer = await attempt('Bluetooth: hand over', () => timeoutCall(async () => send(), times.ask))
    return answer || this.dropLinkAndReturn(answer)
  }

  disConnectBle(): void {
    if (phone.isAndroid) BLEPairModule.disconnect()
    else BLEReactModule.disconnect()
  }
  override stopPairTask(info: PairInfo): void {
    super.stopPairTask()
    if (this.isScanning) stopScan()
    if (this.hasLink) dropLink(isMakers(info))
  }
}

/** Identifies a Wi-Fi network: by its router, or by its name if the device doesn't report the router. */
export const getNetworkKey = ({ ssid, bssid }: WifiEntry): string => bssid || ssid
/** The networks without repetitions. */
export function getUniqueNetworks(list: readonly (WifiEntry | undefined)[]): WifiEntry[] {
  const found = list.flatMap((network) => (network ? [{ ...network, ssid: network.ssid ?? '' }] : [])) // some hide their name
  const keys = found.map(getNetworkKey)
  return found.filter((_, place) => keys.indexOf(keys[place]!) === place)
}

const { BLUE_TOOTH_PAIR } = PairErrorCode.getErrorCode()
/** Error by the status with which a device has failed to join its Wi-Fi. */
const joinErrors: Record<number, PairErrorEntry> = {
  1: BLUE_TOOTH_PAIR.DeviceConnectWifiFail,
  2: BLUE_TOOTH_PAIR.DeviceConnectWifiPwdWrong,
  3: BLUE_TOOTH_PAIR.DeviceConnectWifiNoAp,
  4: BLUE_TOOTH_PAIR.DeviceConnectWifiTimeout,
}
/** `connect_ap_status` of a device that was refused by the Wi-Fi for its password. */
export const wrongPasswordStatus = 2

/** Whether the device has joined its Wi-Fi. Code 0: yes; -1: no, for an unknown reason. */
export function judgeJoin(answer: JoinAnswer | undefined): { code: number; entry?: PairErrorEntry } {
  if (!answer) return { code: -1 }
  const { connect_ap_status: status, acquire_ip_status: address } = answer
  if (status === undefined) return { code: 0 }
  if (status === 0) return address === 0 ? { code: 0 } : { code: -1, entry: BLUE_TOOTH_PAIR.DeviceConnectWifiGetIpFail }
  return { code: status, ...(joinErrors[status] && { entry: joinErrors[status] }) }
}

/** The fields of `PairInfo` that the steps need for a "qx" device, from its factory record. */
export function getBluetoothAccess({ secretKey, pairMode, wifiScanType }: NonNullable<FactoryInfo['data']>): PairInfo {
  return {
    secretKey,
    pairMode: PairUtils.getBlePairMode(pairMode),
    iv: bluetoothSettings.payloadVector,
    ...(wifiScanType !== undefined && { scan_type: wifiScanType }),
  }
}
