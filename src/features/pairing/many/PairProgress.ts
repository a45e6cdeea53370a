import type { FailureKind } from '../../../connectivity/pairing/PairErrorCode'
import { isHAPORNXWiFiSSID } from '../../../connectivity/pairing/wifiNames'
import { products } from '../products'

/** How a device was found: by joining the home Wi-Fi, over Bluetooth, or by the network that it opens. */
export type FoundType = 'esp' | 'ble' | 'ap'
/** Found; being added; added; refused, until the user tries again. */
export type FoundStatus = 'init' | 'pending' | 'reslove' | 'reject'

/** A device that was found, as pages show it. Passwords and keys stay in the search. Each change makes a new record. */
export interface FoundDevice {
  type: FoundType
  status?: FoundStatus
  /** Why it was refused last. */
  failure?: FailureKind
  deviceid?: string
  /** What the cloud calls it, once it is in the account. */
  name?: string
  uiid?: number
  productFullName?: string
  /** The device's address in the home's network. */
  ip?: string
  /** The device has got the home Wi-Fi and the address of its cloud. */
  pairSuccess?: boolean
  /** The device is in the account, even if a later step has failed. */
  isRegistered?: boolean
  /** Its success doesn't show that the Wi-Fi password is right. */
  provesNoWifi?: boolean
  /** The network that it opens, and how strong that is, in dBm. */
  deviceSSID?: string
  deviceRSSI?: number
  /** Its name and its address in Bluetooth. */
  bleName?: string
  mac?: string
  /** The device was in the home before: it is only added again if the user asks for it. */
  isAtHome?: boolean
  /** The home and room that the user has chosen meanwhile. */
  place?: { familyid?: string; roomid?: string }
}
/** The Wi-Fi that new devices are given. */
export interface HomeWifi {
  ssid: string
  bssid: string
  password: string
  /** The kind of pairing in the log; 18 when all searches run together. */
  pairType?: number
}

/** Receives a new device, or what has changed about a known one. */
type Listener = (news: FoundDevice) => void

/**
 * One of the searches that run side by side. It keeps no list: it reports each device to its one listener when it finds it
 * (status "init", or "pending" if it adds the device at once), and later what has changed.
 */
export abstract class PairProgress {
  private deviceFoundedOrAddedListener?: Listener
  /** Sets the only listener, in place of the one before. */
  addListener(listener: Listener): void {
    this.deviceFoundedOrAddedListener = listener
  }
  removeListener(): void {
    this.deviceFoundedOrAddedListener = undefined
  }
  /** Reports a device to the listener. `news`: what identifies the device, and what has changed. */
  protected handleFindedDevice(news: FoundDevice): void {
    const isCamera = isHAPORNXWiFiSSID(news.deviceSSID) // the cloud knows it by another id
    if (news.deviceid && !isCamera) void products.ask(news.deviceid)
    this.deviceFoundedOrAddedListener?.(news)
  }
  abstract startProgress(): void
  /** Ends the search for good, and stops adding devices. */
  abstract clearTask(): void
  /** Adds the device, or tries again. */
  abstract pair(device: FoundDevice): void
}
