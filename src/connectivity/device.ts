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

/** The ways to reach a device ("transports"): cloud, local network, Bluetooth, Matter, and Bluetooth advertisements. */
export type Sign = 'wifi' | 'mdns' | 'ble' | 'matter' | 'bleRemote'

/** What the transports use of a device's state. */
interface DeviceState {
  /** The state as cloud and local network report it. */
  defaultLatestState: Params
  /** The state as the device reports it over Bluetooth. */
  bleLatestState: Params
  /** Notes the numbers of a change, so that older reports are ignored. */
  recoredUpdateTime(seq: number | string, sequence: number | string): void
  /** Shows this state until `stopUse` is called. */
  useMyStatePool(pool: 'bleLatestState'): void
  stopUse(pool: 'bleLatestState'): void
  /** One value of the state, as last reported. */
  getReported(key: string): any
}

/** A device whose params must be translated for the cloud or for a group. */
export interface TranslatesParams {
  parseWsParams?(params: Params): Params
  /** A group's command together with its other current values. */
  updateToGroup?(params: Params): Params
  /** The group's command in this device's own units; nothing if they are the same. */
  fromGroup?(params: Params, group: Device): Params | undefined
}
/** A device that forbids some commands, depending on what is wired to it. */
export interface ChecksCommands {
  /** The command as it may be sent now: the same object if it is allowed as it is, nothing if it is forbidden. */
  guard?(params: Params): Params | undefined
}
/** A device with a motor. */
export interface HasMotor {
  /** The params that start and stop its motor: a newer one replaces all others. */
  readonly movedBy?: readonly string[]
}
/** A device that takes commands from Bluetooth advertisements. It never answers. */
export interface ReceivesAdvertising {
  /** True while there is no other transport to it. */
  readonly advertising: boolean
  /** A hub sends the advertisements, and gets the commands as usual. */
  readonly isRelayed?: boolean
  /** The app can read the state from the sent frame, and shows it as soon as that is sent. */
  readonly readsFrames?: boolean
}
/** A device that only takes advertisements. Its state object turns the params of scenes, timers and widgets into frames. */
export interface NeedsFrames {
  convertParamsToCommand(params: Params): Params
  /** Like `convertParamsToCommand`, for the phone's voice shortcuts. */
  getSiriObj(params: Params): Params
}
/** A device with a Bluetooth connection. Its state object turns requests into frames, and reads the answers. */
export interface UsesBluetooth {
  parseBleCommod(request: object): { data: number[]; responseCommod?: string; requestID?: string } | undefined
  disposeBLEResponse(command: string, reply: number[]): Result | undefined
}
/** A part of a Matter device that is controlled by itself, such as one socket of a strip. */
interface Endpoint {
  endpointValue: number | string
}
/** A Matter device, or a device behind a Matter bridge. */
export interface UsesMatter {
  readonly matterNodeId: string
  readonly matterType?: number | string
  /** Device id of the bridge, for a device behind one. */
  readonly parentid: string | undefined
  /** Splits params into parts that need one Matter call each; `parseMatterParams` makes the call of a part. */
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
  /** Undefined until the bridge is found in the local network. */
  readonly access: BridgeAccess | undefined
  /** The light's number at the bridge. */
  readonly tempId: string | undefined
  /** Finds the bridge's address, and reads the light's state from the bridge. */
  getResource(): Promise<void>
  /** Marks the light as unreachable, as its bridge has gone. */
  loseBridge(): void
  toHueState(params: Params): Params
  hueResult2NormalResult(answer: HueAnswer): Result
}
/** All that the state object of a device can offer to the transports. Each device type has some of it. */
export interface TransportAbilities
  extends
    TranslatesParams,
    ChecksCommands,
    HasMotor,
    ReceivesAdvertising,
    NeedsFrames,
    UsesBluetooth,
    UsesMatter,
    HasHueBridge {}

/** What this folder needs to know of a device: its ids, keys, open connections and state. */
export interface Device {
  deviceid: string
  name: string
  uiid: number
  /** Id of the owner. */
  apikey: string
  devicekey: string
  params: Params
  /** Whether the cloud reaches the device. */
  online: boolean
  /** Reachable on the local network, subscribed over Matter, linked over Bluetooth. */
  mdns: boolean
  matter: boolean
  bleControl: boolean
  /** The device is stored on this phone only. */
  isLocalThing: boolean
  /** This is a group of devices. */
  groupThing: boolean
  /** A plug-in describes the device's type, in `dynamicDeviceJSON`. */
  isDynamicDevice: boolean
  dynamicDeviceJSON?: Params | undefined
  template: {
    device: { requestPriority?: Partial<Record<Sign, number>>; advertiseSupport?: boolean }
    advertiseSupport?: boolean
    /** The phone vibrates when the device has accepted a command. */
    vibrate?: boolean
    isHue?: boolean
  }
  protocol: DeviceState & Partial<TransportAbilities>
  /** Takes over a new state. `source`: by which transport it came; '群组' is a command to the device's group. */
  updateParams(params: Params, source?: Sign | 'updateFromServer' | 'updateFromBLEDevice' | '群组'): void
}

/** A group of devices that are controlled together. */
export interface DeviceGroup extends Device {
  groupId: string
  deviceList: Device[]
}
