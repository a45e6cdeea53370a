import { onNativeEvent } from './events'
import { nativeModule } from './registry'
import type { Callback, Done } from './types'

/** A device that a Bluetooth scan has found. `mac` is what the connecting operations take. */
export interface BleScanItem {
  /** Some have none. */
  name?: string | null
  mac: string
}
/** A Wi-Fi network that the device sees. */
export interface WifiEntry {
  ssid: string
  bssid: string
  rssi: number
  connected?: number
}
/**
 * A device's answer after it was told to join a Wi-Fi network. `connect_ap_status`: 0 (or none) joined, 1 failed, 2 wrong
 * password, 3 network not found, 4 timed out. With 0, `acquire_ip_status` 0 means that the device got an address.
 */
export interface JoinAnswer {
  connect_ap_status?: number
  acquire_ip_status?: number
}
/** The ids and the key that a device reports while it is being added. */
export interface BleIdentity {
  deviceid: string
  /** The new device's own key, not its owner's: it proves to the cloud that this is the device. */
  apikey: string
  /** The id of the device's chip, which the cloud compares with its factory record. */
  chipid: string
}

/** Pairing of devices of the protocol "opl", which doesn't encipher anything. */
export interface BLEReactModule {
  /** Whether the app may use Bluetooth (iOS). */
  getBluetoothPermission(callback: Callback<boolean>): void
  /** Despite its name: whether Bluetooth is switched on. */
  openBlueTooth(callback: Callback<boolean>): void
  /** iOS only; Android has `AndroidReactModule.startScanBLE`. */
  startScanBLE(seconds: number): Promise<string>
  stopScanBLE(): void

  connectBLE(mac: string): Promise<Done>
  getConnectionState(): Promise<string>
  disconnect(): void
  /** Drops all pending commands. */
  stopAllCommod(): void

  /** Lets the connected device search for Wi-Fi networks. */
  scanWifiList(): Promise<WifiEntry[]>
  getWifiListSize(): Promise<number>
  /** Tells the device to join the Wi-Fi of this router (`bssid`); `connectWifiBySsid` names it by the network's name. */
  connectWifi(bssid: string, password: string): Promise<JoinAnswer>
  connectWifiBySsid(ssid: string, password: string): Promise<JoinAnswer>
  getDeviceInfo(): Promise<BleIdentity>
  /** Tells the device the address of its cloud. Truthy: accepted. */
  postNetInfo(address: string): Promise<unknown>

  /** Whether the phone can send advertisements now. */
  checkBlePermission(): Promise<boolean>
  /** Sends a command as an advertisement, which the phone builds itself from these values. */
  advertising(address: string, cmd: number, advertiseData: number[]): Promise<Done>
  /** Advertises the bytes as manufacturer data for `timeout` milliseconds. */
  advertisingWithOptions(advertiseData: number[], companyId: number, options: { timeout: number }): Promise<Done>
}
export const BLEReactModule = nativeModule<BLEReactModule>('BLEReactModule')

/** How the device goes on after pairing: 2 HTTP report, 3 lasting connection, 4 control over Bluetooth, 6 camera. */
export type BlePairMode = 2 | 3 | 4 | 6

/** Pairing of devices of the protocol "qx". Codes and identities are texts that the app has enciphered, as Base64. */
export interface BLEPairModule {
  connectBLEDevice(mac: string, pairMode: BlePairMode): Promise<Done>
  getConnectionState(): Promise<string>
  /** Sends the app's code to the device, and returns the device's own code. */
  blueToothAuth(appCode: string): Promise<string>
  /** Truthy: the device accepts the phone. */
  blueToothConfirmAuth(token: string): Promise<unknown>
  /** Lets the device search for Wi-Fi networks. `scan_type` is 0, unless the device's factory record names another one. */
  scanWifiList(scan_type: number): Promise<WifiEntry[]>
  getWifiListSize(): Promise<number>
  /** Tells the device to join this Wi-Fi. `connected`: the flag of its `WifiEntry`, or 0. */
  connectWifi(bssid: string, password: string, connected: number): Promise<JoinAnswer>
  connectWifiBySsid(ssid: string, password: string, connected: number): Promise<JoinAnswer>
  getDeviceInfo(): Promise<BleIdentity>
  /** Tells the device the address of its cloud; `userKey` only in pair mode 4. Truthy: accepted. */
  postNetInfo(address: string, userKey: string | null): Promise<unknown>
  disconnect(): void
  /** Drops all pending commands. */
  stopAllCommand(): void
}
export const BLEPairModule = nativeModule<BLEPairModule>('BLEPairModule')

/** A device that `BleManager` has found. */
export interface BlePeripheral {
  id: string
  name?: string
  advertising?: { localName?: string }
}
/** Connects to devices over Bluetooth to control them. Their data arrive as `BleManager…` events. */
export interface BleManager {
  /** `showAlert`: the system asks the user to switch Bluetooth on. */
  start(options: { showAlert: boolean }): Promise<Done>
  scan(services: string[], seconds: number, allowDuplicates: boolean): Promise<Done>
  stopScan(): Promise<Done>
  /** The device is connected when the event BleManagerConnectPeripheral comes, not when this resolves. */
  connect(peripheral: string): Promise<Done>
  disconnect(peripheral: string, force: boolean): Promise<Done>
  requestMTU(peripheral: string, mtu: number): Promise<Done>
  retrieveServices(peripheral: string): Promise<Done>
  startNotification(peripheral: string, service: string, characteristic: string): Promise<Done>
  /** Sent in chunks of at most `maxChunk` bytes, in order. */
  write(peripheral: string, service: string, characteristic: string, bytes: number[], maxChunk: number): Promise<Done>
  writeWithoutResponse(
    peripheral: string,
    service: string,
    characteristic: string,
    bytes: number[],
    maxChunk: number,
  ): Promise<Done>
}
export const BleManager = nativeModule<BleManager>('BleManager')

/** Listens to devices that only send Bluetooth advertisements. These arrive as the event onBleAdvertising. */
export interface BleAdvertisingModule {
  startListen(): void
  stopListen(): void
}
export const BleAdvertisingModule = nativeModule<BleAdvertisingModule>('BleAdvertisingModule')

/** How many callers of `listenForAdvertising` are listening. */
let listenerCount = 0
/** Calls `callback` for each Bluetooth advertisement that the phone receives. Returns a function that stops this. */
export function listenForAdvertising(callback: Callback<{ data: number[] }>): () => void {
  const remove = onNativeEvent('onBleAdvertising', callback)
  if (listenerCount++ === 0) BleAdvertisingModule.startListen()
  let stopped = false
  return () => {
    if (stopped) return
    stopped = true
    remove()
    if (--listenerCount === 0) BleAdvertisingModule.stopListen()
  }
}

export interface BluetoothEvents {
  /** All devices found so far by the running pairing scan. */
  EVENT_GET_BLE_ARR: BleScanItem[]
  /** One network that the device sees (Android). */
  EVENT_GET_BLE_WIFI_ARR: WifiEntry
  BleManagerDidUpdateState: { state: 'on' | 'off' | 'turning_on' | (string & {}) }
  BleManagerDiscoverPeripheral: BlePeripheral
  BleManagerStopScan: unknown
  BleManagerConnectPeripheral: { peripheral: string }
  BleManagerDisconnectPeripheral: { peripheral: string; status?: number }
  BleManagerDidUpdateValueForCharacteristic: { peripheral: string; value: number[] }
  onBleAdvertising: { data: number[] }
}
