import type { TransportAbilities } from '../../connectivity/device'
import type { WsError } from '../../connectivity/socket/wsErrors'
import type { ScreenNavigation } from '../../core/module'
import type { LockRecord, PowerOn, Pulse } from '../kits/channelSwitch/records'
import type { LearnedRemotes } from '../kits/advertising/remotes'
import type { StoredLight } from '../kits/lightScenes/slots'
import type { Params } from '../templates/template'
import type { PROTOCOL } from './PROTOCOL'

// What a device's state object may be able to do beside what each one does (`PROTOCOL`). Classes declare it with `implements`, so
// that a misspelt name doesn't compile. For any thing ask whether the member is there: `thing.protocol.getToggleApi?.()`. For
// something that only one kind of device has, ask for its class: `stateOf(thing, BASIC_W6_PROTOCOL)?.shock`. Methods return the
// params of a command; they send nothing.
//
// What the connections to a device ask of it stands in `connectivity/device.ts`.

/** A device that is on or off, or a sensor that has noticed something or not. Its tile is lit while `isOn` is true. */
export interface HasOnState {
  isOn(): boolean
  /** Whether the device has reported its state; absent for devices that never do. */
  readonly isReported?: boolean
}
/** A device that can be toggled. */
export interface Switched extends HasOnState {
  /** `isOn` is the device's present state, not the wished one. */
  toggle(isOn: boolean): Params
  /** Turns the device on or off whatever its present state. Of several channels only the first; see `turnAll`. */
  turnOn?(): Params
  turnOff?(): Params
  /** The command's path on the local network. */
  getToggleApi?(): string
}

/** A device of a partner, whose cloud refuses commands with error codes of its own. */
export interface HasOwnErrors {
  readonly ownErrors: Record<string, WsError>
}

/** A device whose state is shown on a paired watch. */
export interface ShowsOnWatch {
  /** The state for the watch, in the same params as a command. */
  updateToWatch(): Params
}

/** A device with several channels, counted from 0. */
export interface HasChannels {
  /** Whether each of the first `size` channels is on. */
  indexOnSwitches(size: number): boolean[]
  turnAll(on: boolean, size: number): Params
  /** Reverses all channels. The device's page then has one button for that, in place of "All on" and "All off". */
  toggleAllSwitchParams?(): Params
  /** Reverses one channel. Devices that only receive have keys with names instead of channel numbers. */
  toggleIndex(outlet: any, isOn?: any): Params
  /** The command's path on the local network. */
  getToggleIndexApi?(outlet: number): string
  /** The channels are parts of one fan, so they can't exclude each other. */
  readonly isOneFan?: boolean
  /** Whether timers switch single channels, although the device's type doesn't say so. */
  showMultipleChannelTimer?(): boolean
}

/** What the channels of a device do as it is wired: each switches something, both drive one motor, or they meter. */
export type Work = 'switches' | 'motor' | 'meter'
/** A device that can be wired in several ways. Check `work` before you switch, offer or store single channels. */
export interface ChangesWork {
  readonly work: Work
}

/** A device that can keep its channels from being on together; `lockObject` says which. */
export interface HasKeyLocks {
  readonly lockObject: LockRecord
  /** False if this device can't do that, although its type can. */
  supportSelfLock?(): boolean
}

/** A device that can switch off by itself after a moment. */
export interface HasInching {
  /** "on" or "off", for a device with one channel. */
  readonly pulse?: string
  /** Milliseconds. */
  readonly pulseWidth?: number
  readonly pulses?: Pulse[]
  /** For types that report this under other keys: convert these into the form that the pages use, and back. */
  getInchingData?(): Params
  getInchingParams?(inching: Params): Params
  getInchingApi?(): string
  /** Whether the device has the setting; without the method it has. */
  supportInching?(): boolean
  /** Whether to hide the setting, as another one overrides it now. */
  checkIsHideenPulseSetting?(): boolean
  /** The setting is also offered to guests, and while the keys are locked. */
  readonly pulseIndepent?: boolean
}

/** A device with a setting for what it does when the power comes back. */
export interface HasPowerOnState {
  /** A list of channels; some lamps have a record of another kind under the same name. */
  readonly powerOnOffParams: PowerOn[] | Params
  /** The command that sets it, for types with a form of their own. */
  getStartConfigCommand?(startup?: string, outlet?: number, delay?: number, width?: number, withDelay?: boolean): Params
  /** How long the device waits before it switches on. */
  getConfig?(): Partial<Pick<PowerOn, 'width' | 'enableDelay'>> | undefined
  getStartUpApi?(): string
}
/** A lamp that can come back in a light that the user has chosen, after a power cut. */
export interface HasPowerOnLight {
  /** The chosen power-on state, such as "on", "stay" or "diy" for the user's own light. */
  getStartUpConfig(): string | undefined
  /** The stored light, or a first one to edit, as the params that store it. `record` is sent with it. */
  getStartUpDefaultParams(record?: Params): Params
}
/** A device that accepts a power-on state but never reports it, so that the app remembers what was chosen last. */
export interface HasUnreportedPowerOnState {
  /** The state that was chosen last, such as "on" or "stay". */
  readonly startup: string | undefined
  getPowerOnParams(startup: string, light?: Params): Params
  /** Remembers what was sent to the device. */
  keepPowerOn(startup: string, light?: Params): void
  /** What was sent to the device last, if the phone remembers it. */
  readonly last?: { readonly values: { startupDiy?: Params } }
}

/** A device that stores lights for its remotes, each in a slot; a switch does so for each channel. */
export interface KeepsLightScenes {
  getCompatibleLightScenes?(channel?: number): StoredLight[]
  /** The command that stores a light. */
  getLightScenes(index: number, light: Params, channel: number): Params
  getDimmableApi?(): string
}

/** A light strip whose length the user can set. */
export interface HasLampBeads {
  /** The number of its controllable LEDs. */
  readonly icNumber?: number
  getICNumberParams(count: number): Params
}

/** Readings as texts, in degrees Celsius and percent, before they are converted to the user's unit. */
export interface Air {
  temperature?: string
  humidity?: string
  /** The device's raw numbers are this many times the reading. Widgets need it, as they read reports without the app. */
  readonly parts: number
}
/** A device that measures temperature or humidity. */
export interface HasReadings {
  /** Only for devices that measure the air of a room: the home and wall panels can use it. */
  readonly roomAir?: Air
  readonly currentTemperature?: number | string
  readonly currentHumidity?: number | string
  /** The kind of probe. */
  readonly sensorType?: string
  /** The user's unit: "c" or "f", or in `tempUnit` 1 for Fahrenheit, for devices that store it themselves. */
  readonly unit?: string
  readonly tempUnit?: number
  /** The command that prepares the device for a wall panel that will use its readings. */
  getLowFrequencyReport?(): Params
  /** Converts a number in a scene's condition into the reading that the user sees. */
  getFinalLocalValue?(value: number, key: string): number | null
}

/** A device that reports faults. */
export interface ReportsFaults {
  /** Whether an appliance has a fault. It can't be switched then. */
  readonly isError?: boolean
  /** Whether a meter has a fault. Its page then says so. */
  readonly faultState?: boolean
}

/** A hub with sub-devices. */
export interface HasSubDevices {
  /** A sub-device has joined. Its type follows; for learned remotes the name comes before the type. */
  addValue(deviceid: string, ...found: any[]): void
  deleteSubDevice?(deviceid: string): void
  /** The sub-devices that have joined while the user adds some. */
  readonly tempSubDeviceIdArray?: readonly { deviceid: string; uiid?: number }[]
  /** How many have joined during the last search. */
  readonly currentFindedDeviceLength?: number
  /** Forgets those that have joined. With `false`, at the end of a search, their number stays. */
  clearTempArray?(isNewSearch?: boolean): void
  /** Whether the hub has no room for another sub-device. */
  isSubDeviceExceed?(): boolean
  /** Whether the hub has no room, if those that have just joined are counted, too. */
  isSubDeviceExceedWithAdd?(): boolean
}

/** A device that only receives. It pairs with the first remote or phone that sends it the command `getPairParams`. */
export interface PairsByCall {
  getPairParams(): Params
}

/** A device that small remotes can control. Each remote has an address and switches one channel. */
export interface LearnsRemotes {
  readonly remoteCtrlList: readonly LearnedRemotes[]
  readonly remotesLength: number
  /** The command that makes the device learn the next remote that is pressed. */
  study(outlet?: number): Params
  deleteRemote(address: string, outlet?: number): Params
}

/** A device with a siren that has several sounds. */
export interface PlaysSounds {
  /** Whether the user can choose among them. */
  isSupportCustomMusic(): boolean
}

/** A device with a battery. */
export interface HasBattery {
  /** In percent. */
  readonly battery: number | undefined
}

/** A device that can update its firmware by itself, in a period of the day. */
export interface UpdatesItself {
  readonly autoUpgrade: { enable?: boolean; range?: [from: string, to: string] } | undefined
}

/** A device that only receives, but has a countdown. */
export interface CountsDown {
  /** Minutes until the device goes on, and until it goes off; 0 for never. */
  getDelayParams(untilOn: number, untilOff: number): Params
}

/** Abilities for which the device's settings page has a row. */
export interface HasOwnSettings {
  /** What the row “Restore device settings” does. */
  onRecovery?(page: { navigation: ScreenNavigation }): void
  /** False if this device has no history, although its type does. */
  supportOperateHistory?(): boolean
  /** False if this device has no limits for power and current, although its type does. */
  supportOverload?(): boolean
  getResetPowerUsageParams?(): Params
}

/** A motor of a curtain, a blind or a door. */
export interface MovesSomething {
  /** Whether the motor knows its end positions, so that it can stop between them. */
  canPercentControl(): boolean
}

/** A camera of a partner, whose own software kit shows its picture. */
export interface IsPartnerCamera {
  /** The serial number; `ezVedioSerial` is that of another partner. */
  readonly sn?: string
  readonly ezVedioSerial?: string
  /** The key to the partner's cloud. */
  readonly ezToken?: string
}
/** A camera behind a hub, which other programs can watch too. */
export interface IsHubCamera {
  /** The name, the password and the address with which these programs open its picture. */
  readonly rtspUserName: string
  readonly rtspPassword: string
  readonly ip: string
}
/** A wall panel with an operating system of its own. */
export interface IsWallPanel {
  /** Whether developer mode has ever been on. The system may have been changed then. */
  readonly rooted?: boolean
  /** Whether this is the large panel. */
  readonly isMiravoPro?: boolean
  /** Whether guests can use the panel, but not change its settings. */
  readonly guestMode?: boolean
}
/** A panel with thermostats. */
export interface HasThermostats {
  /** The ids of the devices that its thermostats switch, also while they are off. */
  readonly heaters: readonly string[]
  /** The ids of the devices that measure the temperature for its thermostats, also while they are off. */
  readonly thermometers: readonly string[]
}
/** A camera with a direct link to the phone: the id of that link, and the model of the camera. */
export interface HasCameraIdentity {
  readonly did: string
  readonly model: string
}

interface Abilities
  extends
    TransportAbilities,
    Switched,
    HasOwnErrors,
    ShowsOnWatch,
    HasChannels,
    ChangesWork,
    HasKeyLocks,
    HasInching,
    HasPowerOnState,
    HasPowerOnLight,
    HasUnreportedPowerOnState,
    KeepsLightScenes,
    HasLampBeads,
    HasReadings,
    ReportsFaults,
    HasSubDevices,
    PairsByCall,
    LearnsRemotes,
    PlaysSounds,
    HasBattery,
    UpdatesItself,
    CountsDown,
    HasOwnSettings,
    MovesSomething,
    IsPartnerCamera,
    IsHubCamera,
    IsWallPanel,
    HasThermostats,
    HasCameraIdentity {}

/** The state object of any thing. */
export type AnyState = PROTOCOL & Partial<Abilities>
