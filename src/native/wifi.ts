import { nativeModule } from './registry'
import type { Callback } from './types'

/** Operations to join Wi-Fi networks, which Android and iPhones both have. */
interface WifiJoin {
  /** Joins this network. Resolves with "connect" if the phone is on it then, and with another text if not. */
  connectAssignWifi(ssid: string, password: string): Promise<string>
  getCurrentWifiSSID(): Promise<string>
}
/** Joins Wi-Fi networks and finds the hotspots of new devices. Android only; iPhones have `WifiControlModule`. */
export interface ApManager extends WifiJoin {
  /**
   * Looks for hotspots of new devices in range. Resolves with the name of one, or with a list of all if `asList`; with nothing
   * if there is none.
   */
  scanVelmoHeaderWifi(asList: false): Promise<string | false | null | undefined>
  scanVelmoHeaderWifi(asList: true): Promise<{ ssid: string; rssi?: number }[] | null | undefined>
  /** Ends joining attempts that an earlier run of the app has left. */
  stopApTask(): void
}
export const ApManager = nativeModule<ApManager>('ApManager')

/** Joins Wi-Fi networks on iPhones; Android has `ApManager`. */
export interface WifiControlModule extends WifiJoin {}
export const WifiControlModule = nativeModule<WifiControlModule>('WifiControlModule')

/** Sends the home Wi-Fi to several new devices by ESP touch. */
export interface MultiMEspTouchManager {
  /** Sends the home Wi-Fi to every listening device until stopped. Mind the order: password, then bssid. */
  startEspTouchWithSsid(ssid: string, password: string, bssid: string): void
  stopEspTouch(callback: Callback<unknown>): void
}
export const MultiMEspTouchManager = nativeModule<MultiMEspTouchManager>('MultiMEspTouchManager')

/** The phone's own Wi-Fi, and sending it to one new device by ESP touch. */
export interface WifiInfoModule {
  /** The phone's Wi-Fi, if there is one and the app may know it. `frequency`, in MHz, is above 4900 for 5 GHz networks. */
  getCurrentNetwork(): Promise<{ ssid: string; bssid: string; frequency: number } | undefined>
  /** iOS: may the app use the local network? */
  checkLocalNetworkPrivacy(): Promise<boolean>
  isLocationServiceOn(): Promise<boolean>
  /** Asks the user to switch the location service on. True if it is on then. */
  requestLocationService(): Promise<boolean>
  /** Sends the Wi-Fi to one new device. Resolves with its address, or undefined after `timeout` milliseconds. */
  startSingleEspTouch(ssid: string, password: string, bssid: string, timeout: number): Promise<string | undefined>
  stopSingleEspTouch(): void
}
export const WifiInfoModule = nativeModule<WifiInfoModule>('WifiInfoModule')

export interface WifiEvents {
  /** Device hotspots in range (Android). */
  EVENT_GET_VELMO_WIFI: { ssid: string; rssi: number }[]
  /** Once per device that joined. */
  ESP_TOUCH_FOUND_DEVICE: { ip: string }
}
