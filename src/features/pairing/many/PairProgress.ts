import type { FailureKind } from '../../../connectivity/pairing/PairErrorCode'

/** The road over which a device was found. */
export type FoundType = 'esp' | 'ble' | 'ap'
/** Found; being added; added; refused, until the user tries again. */
export type FoundStatus = 'init' | 'pending' | 'reslove' | 'reject'

/** What pages know of a device. Passwords and keys stay in the search. A change makes a new record. */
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
  /** In the home's network. */
  ip?: string
  /** It knows the home Wi-Fi, and where its cloud is. */
  pairSuccess?: boolean
  /** In the account, whatever has become of it after that. */
  isRegistered?: boolean
  /** It says nothing of the home Wi-Fi: it needs none, has got another one, or hasn't shown that it is there. */
  provesNoWifi?: boolean
  /** The network that it opens, and how strong that is, in dBm. */
  deviceSSID?: string
  deviceRSSI?: number
  /** How it calls itself over Bluetooth, and where it answers there. */
  bleName?: string
  mac?: string
  /** Added before: nobody adds it again unasked. */
  isAtHome?: boolean
  /** Where its user has put it meanwhile. */
  place?: { familyid?: string; roomid?: string }
}
export interface HomeWifi {
  ssid: string
  bssid: string
  password: string
  /** 18, unless a page of its own searches. */
  pairType?: number
}

/** The list with a changed device, which it needn't have held. */
export const renewIn = (
  list: readonly FoundDevice[],
  device: FoundDevice,
  fields: Partial<FoundDevice>,
  isIt: (one: FoundDevice) => boolean,
): readonly FoundDevice[] =>
  list.some(isIt) ? list.map((one) => (isIt(one) ? { ...one, ...fields } : one)) : [...list, { ...device, ...fields }]

type Listener = (found: readonly FoundDevice[]) => void

/** One of the searches that run side by side. It tells its one listener the whole list after each change. */
export abstract class PairProgress {
  protected deviceFoundedOrAddedListener?: Listener
  /** In place of the one before. */
  addListener(listener: Listener): void {
    this.deviceFoundedOrAddedListener = listener
  }
  removeListener(): void {
    this.deviceFoundedOrAddedListener = undefined
  }
  abstract startProgress(): void
  /** For good, with all that it is adding. */
  abstract clearTask(): void
  /** What a page has decided is true here, too: the next list says so, also of a device that only an earlier search knew. */
  abstract update(device: FoundDevice, fields: Partial<FoundDevice>): void
  /** Adds it, or tries again. */
  abstract pair(device: FoundDevice): void
}
