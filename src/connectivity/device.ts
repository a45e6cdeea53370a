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

/** The roads to a device, by the names that device types know them by. */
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

/** It has words of its own for the cloud, for its group or on the local network. */
export interface HasOwnWords {
  parseWsParams?(params: Params): Params
  /** A group's command together with its other current values. */
  updateToGroup?(params: Params): Params
  /** What a command to its group means for this device, where it counts in other units; nothing if that is the same. */
  fromGroup?(params: Params, group: Device): Params | undefined
}
/** How it is wired may forbid a command. */
export interface GuardsItself {
  /** The command as it may go out now: the same one when nothing speaks against it, nothing when it mustn't go at all. */
  guard?(params: Params): Params | undefined
}
/** It opens, closes or runs somewhere. */
export interface IsMoved {
  /** The params that set its motor going and stop it: each of them ends what another one has begun. */
  readonly movedBy?: readonly string[]
}
/** It hears Bluetooth advertisements, and never answers them. */
export interface HearsAdvertising {
  /** There is no other way to it now. */
  readonly advertising: boolean
  /** Its hub calls out for it: what is made for the air goes there like any other command. */
  readonly isRelayed?: boolean
  /** It knows what its own frames say, and is shown as it was told to be once they are out. */
  readonly readsFrames?: boolean
}
/** It hears nothing else, and needs a frame for the params of scenes, timers and widgets. */
export interface NeedsFrames {
  convertParamsToCommand(params: Params): Params
  /** The same for the phone's shortcuts. */
  getSiriObj(params: Params): Params
}
/** It has a Bluetooth link, and makes frames of requests. */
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
  /** What goes to the node in one call each, and the call for it. */
  splitMatterParams(params: Params): Params[]
  parseMatterParams(params: Params): object | undefined
  getOnOffEndpointInfo?(): Endpoint[]
  getLevelEndpointInfo?(): Endpoint[]
  getColorEndpointInfo?(): Endpoint[]
  isSupportHSColorControl?(): boolean
  isSupportXYColorControl?(): boolean
  isSupportCTColorControl?(): boolean
}
/** A light behind a partner's bridge, with which the phone speaks itself. */
export interface HasHueBridge {
  readonly bridgeId: string
  readonly reachable: boolean
  /** Nothing while the bridge isn't near. */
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

/** All that the roads must know of a device: its ids, its keys, its open links and its state. */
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
