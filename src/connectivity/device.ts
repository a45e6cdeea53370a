/** Raw state, as it travels between the cloud, a device and the app. */
export type Params = Record<string, any>

/** An item of a home's list as the cloud sends it: a device or a group. */
export interface ServerItem {
  itemType: number
  index?: number
  itemData: Params
}

/** The roads to a device, by the names that device types know them by. */
export type Sign = 'wifi' | 'mdns' | 'ble' | 'matter' | 'bleRemote'

/** What a device's state object offers the roads; some types add translations of their own. */
interface DeviceState {
  defaultLatestState: Params
  bleLatestState: Params
  recoredUpdateTime(seq: number | string, sequence: number | string): void
  useMyStatePool(pool: 'bleLatestState'): void
  stopUse(pool: 'bleLatestState'): void
  [own: string]: any
}

/** All that the roads must know of a device: who it is, its keys, its open links and its state. */
export interface Device {
  deviceid: string
  name: string
  uiid: number
  /** Of its owner. */
  apikey: string
  devicekey: string
  params: Params
  /** The cloud's link to it. */
  online: boolean
  /** Reachable on the local network, subscribed over Matter, linked over Bluetooth. */
  mdns: boolean
  matter: boolean
  bleControl: boolean
  /** Only this phone knows it. */
  isLocalThing: boolean
  groupThing: boolean
  isDynamicDevice: boolean
  dynamicDeviceJSON?: Params | undefined
  template: {
    device: { requestPriority?: Partial<Record<Sign, number>>; advertiseSupport?: boolean }
    advertiseSupport?: boolean
    vibrate?: boolean
    isHue?: boolean
    supportGetValueWhenMdnsChanged?(device: Device): boolean
  }
  protocol: DeviceState
  updateParams(params: Params, source?: Sign | 'updateFromServer' | 'updateFromBLEDevice' | '群组'): void
}

/** Devices that act as one. */
export interface DeviceGroup extends Device {
  groupId: string
  deviceList: Device[]
}
