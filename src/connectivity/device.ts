import type { Result } from '../core/result'
import type { BridgeAccess, HueAnswer } from './hue/requests'

/** Raw state, as it travels between the cloud, a device and the app. */
export type Params = Record<string, any>

/** An item of a home's list as the cloud sends it: a device or a group. */
export interface ServerItem {
  itemType: number
  index?: number
  itemData: Params
}

/** The roads to a device, by their names in the device types' priorities. */
export type Sign = 'wifi' | 'mdns' | 'ble' | 'matter' | 'bleRemote'

/** What each device's state object offers the roads. */
interface DeviceState {
  defaultLatestState: Params
  bleLatestState: Params
  recoredUpdateTime(seq: number | string, sequence: number | string): void
  useMyStatePool(pool: 'bleLatestState'): void
  stopUse(pool: 'bleLatestState'): void
  getReported(key: string): any
}

/** Its params are written differently for the cloud or for its group. */
export interface HasOwnWords {
  parseWsParams?(params: Params): Params
  /** A group's command together with its other current values. */
  updateToGroup?(params: Params): Params
  /** The group's command in this device's own units; nothing if they are the same. */
  fromGroup?(params: Params, group: Device): Params | undefined
}
/** Some commands are forbidden, depending on what is wired to it. */
export interface GuardsItself {
  /** The command as it may be sent now: the same object if it is allowed as it is, nothing if it is forbidden. */
  guard?(params: Params): Params | undefined
}
/** It drives a motor. */
export interface IsMoved {
  /** The params that start and stop its motor: a newer one replaces all others. */
  readonly movedBy?: readonly string[]
}
/** It takes commands from Bluetooth advertisements, and never answers. */
export interface HearsAdvertising {
  /** True while there is no other road to it. */
  readonly advertising: boolean
  /** Its hub advertises for it: commands go to the hub like any other. */
  readonly isRelayed?: boolean
  /** Can decode its own frames, so its state is updated as soon as they are sent. */
  readonly readsFrames?: boolean
}
/** It has no other road: the params of scenes, timers and widgets must be made into frames. */
export interface NeedsFrames {
  convertParamsToCommand(params: Params): Params
  /** The same for the phone's shortcuts. */
  getSiriObj(params: Params): Params
}
/** It has a Bluetooth link, and turns requests into frames. */
export interface SpeaksBluetooth {
  parseBleCommod(request: object): { data: number[]; responseCommod?: string; requestID?: string } | undefined
  disposeBLEResponse(command: string, reply: number[]): Result | undefined
}
interface Endpoint {
  endpointValue: number | string
}
/** It is a Matter node, or stands behind one. */
export interface SpeaksMatter {
  readonly matterNodeId: string
  readonly matterType?: number | string
  /** The bridge's device id, on what stands behind one. */
  readonly parentid: string | undefined
  /** Splits params into those of one call each, and turns these into the call. */
  splitMatterParams(params: Params): Params[]
  parseMatterParams(params: Params): object | undefined
  getOnOffEndpointInfo?(): Endpoint[]
  getLevelEndpointInfo?(): Endpoint[]
  getColorEndpointInfo?(): Endpoint[]
  isSupportHSColorControl?(): boolean
  isSupportXYColorControl?(): boolean
  isSupportCTColorControl?(): boolean
}
/** A light behind a partner's bridge, which the phone reaches over the local network. */
export interface HasHueBridge {
  readonly bridgeId: string
  readonly reachable: boolean
  /** Nothing while the bridge isn't found in the local network. */
  readonly access: BridgeAccess | undefined
  /** Its number at the bridge. */
  readonly tempId: string | undefined
  getResource(): Promise<void>
  loseBridge(): void
  toHueState(params: Params): Params
  hueResult2NormalResult(answer: HueAnswer): Result
}
export interface RoadAbilities
  extends
    HasOwnWords,
    GuardsItself,
    IsMoved,
    HearsAdvertising,
    NeedsFrames,
    SpeaksBluetooth,
    SpeaksMatter,
    HasHueBridge {}

/** What the roads need of a device: its ids, its keys, its open links and its state. */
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
  }
  protocol: DeviceState & Partial<RoadAbilities>
  updateParams(params: Params, source?: Sign | 'updateFromServer' | 'updateFromBLEDevice' | '群组'): void
}

/** Devices that act as one. */
export interface DeviceGroup extends Device {
  groupId: string
  deviceList: Device[]
}
