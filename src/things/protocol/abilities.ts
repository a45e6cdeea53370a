import type { RoadAbilities } from '../../connectivity/device'
import type { WsError } from '../../connectivity/socket/wsErrors'
import type { ScreenNavigation } from '../../core/module'
import type { LockRecord, PowerOn, Pulse } from '../kits/channelSwitch/records'
import type { LearnedRemotes } from '../kits/advertising/remotes'
import type { StoredLight } from '../kits/lightScenes/slots'
import type { Params } from '../templates/template'
import type { PROTOCOL } from './PROTOCOL'

// What a device's state object may be able to do beside what each one does (`PROTOCOL`). Classes declare it with `implements`, so
// that a misspelt name doesn't compile. For any thing ask whether the member is there: `thing.protocol.getToggleApi?.()`. For
// something that only one kind of device has, ask for its class: `stateOf(thing, BASIC_W6_PROTOCOL)?.shock`. Methods answer the
// params of a command; they send nothing.
//
// The roads to a device have questions of their own: `connectivity/device.ts`.

/** Its tile is lit while it is on, or has noticed something. */
export interface HasOnState {
  isOn(): boolean
  /** False until the device has reported its state; absent for devices that never do. */
  readonly isTold?: boolean
}
/** It can be toggled. */
export interface Switched extends HasOnState {
  /** `isOn` is its present state, not the wished one. */
  toggle(isOn: boolean): Params
  /** Turns it on or off whatever its present state. Of several channels the first; see `turnAll`. */
  turnOn?(): Params
  turnOff?(): Params
  /** Where the command goes on the local network. */
  getToggleApi?(): string
}

/** A partner's cloud answers its commands, and has reasons of its own to refuse them. */
export interface HasOwnErrors {
  readonly ownErrors: Record<string, WsError>
}

/** A paired watch shows how it stands. */
export interface ShowsOnWatch {
  /** In the params of its commands. */
  updateToWatch(): Params
}

/** It has several channels, counted from 0. */
export interface HasChannels {
  indexOnSwitches(size: number): boolean[]
  turnAll(on: boolean, size: number): Params
  /** One entry of its page turns all over, in place of one for on and one for off. */
  toggleAllSwitchParams?(): Params
  /** One channel. Devices that only listen have keys with names instead. */
  toggleIndex(outlet: any, isOn?: any): Params
  getToggleIndexApi?(outlet: number): string
  /** Its channels are the parts of one fan: none is switched by itself. */
  readonly sendsAllChannels?: boolean
  /** Its timers choose a channel, although its type doesn't say so. */
  showMultipleChannelTimer?(): boolean
}

/** What a device does with its channels just now: each turns something of its own, or they serve together. */
export type Work = 'switches' | 'motor' | 'meter'
/** It can be wired in more than one way. Check `work` before you switch, offer or store single channels. */
export interface ChangesWork {
  readonly work: Work
}

/** Its own keys can be locked, or some of its channels exclude each other. */
export interface HasKeyLocks {
  readonly lockObject: LockRecord
  supportSelfLock?(): boolean
}

/** It can switch off by itself after a moment. */
export interface HasInching {
  readonly pulse?: string
  /** Milliseconds. */
  readonly pulseWidth?: number
  readonly pulses?: Pulse[]
  /** Types with keys of their own bring them into the form that the pages know, and back. */
  getInchingData?(): Params
  getInchingParams?(inching: Params): Params
  getInchingApi?(): string
  supportInching?(): boolean
  /** Something else governs it now. */
  checkIsHideenPulseSetting?(): boolean
  /** Also while its keys are locked, and for guests. */
  readonly pulseIndepent?: boolean
}

/** It knows what to do when the power comes back. */
export interface HasPowerOnState {
  /** A list of channels; some lamps have a record of another kind under the same name. */
  readonly powerOnOffParams: PowerOn[] | Params
  getStartConfigCommand?(startup?: string, outlet?: number, delay?: number, width?: number, withDelay?: boolean): Params
  /** How long it waits before that. */
  getConfig?(): Partial<Pick<PowerOn, 'width' | 'enableDelay'>> | undefined
  getStartUpApi?(): string
}
/** It may come back in a light that the user has chosen. */
export interface HasPowerOnLight {
  getStartUpConfig(): string | undefined
  getStartUpDefaultParams(record?: Params): Params
}
/** It takes a power-on state but never reports it: what was chosen last is all that is known. */
export interface IsToldPowerOnState {
  readonly startup: string | undefined
  getPowerOnParams(startup: string, light?: Params): Params
  /** Remembers what the device has been told. */
  keepPowerOn(startup: string, light?: Params): void
  /** What the device was told last, where the phone remembers it. */
  readonly last?: { readonly values: { startupDiy?: Params } }
}

/** It keeps lights for its remotes, each in a slot; a switch does so for each channel. */
export interface KeepsLightScenes {
  getCompatibleLightScenes?(channel?: number): StoredLight[]
  getLightScenes(index: number, light: Params, channel: number): Params
  getDimmableApi?(): string
}

/** A strip whose length the user tells it. */
export interface HasLampBeads {
  readonly icNumber?: number
  getICNumberParams(count: number): Params
}

/** As it is told to people, before the user's own unit: degrees Celsius and percent. Absent while there is no reading. */
export interface Air {
  temperature?: string
  humidity?: string
  /** In how many parts of a degree and of a percent the device counts: widgets read its reports without the app. */
  readonly parts: number
}
/** It measures the air. */
export interface HasReadings {
  /** For what stands in a room: the home and wall panels can go by it. */
  readonly roomAir?: Air
  readonly currentTemperature?: number | string
  readonly currentHumidity?: number | string
  /** The kind of its probe. */
  readonly sensorType?: string
  /** "c" or "f", as the user wants it; 1 is Fahrenheit for devices that keep it themselves. */
  readonly unit?: string
  readonly tempUnit?: number
  /** What it has to hear when a wall panel goes by its readings from now on. */
  getLowFrequencyReport?(): Params
  /** Scenes speak of other numbers than the device. */
  getFinalLocalValue?(value: number, key: string): number | null
}

/** It reports faults. During a fault nothing can be switched. */
export interface TellsFaults {
  readonly isError?: boolean
  readonly faultState?: boolean
}

/** It is the hub of others. */
export interface HasSubDevices {
  /** A sub-device has joined. Its type follows; for learned remotes the name comes before the type. */
  addValue(deviceid: string, ...found: any[]): void
  deleteSubDevice?(deviceid: string): void
  /** While the user adds sub-devices: those that have joined, and whether there is room for more. */
  readonly tempSubDeviceIdArray?: readonly { deviceid: string; uiid?: number }[]
  readonly currentFindedDeviceLength?: number
  clearTempArray?(isNewSearch?: boolean): void
  isSubDeviceExceed?(): boolean
  isSubDeviceExceedWithAdd?(): boolean
}

/** It only listens, and learns the first address that it hears after a call of its own. */
export interface PairsByCall {
  getPairParams(): Params
}

/** It obeys small remotes, each known by its address and bound to one of its channels. */
export interface LearnsRemotes {
  readonly remoteCtrlList: readonly LearnedRemotes[]
  readonly remotesLength: number
  study(outlet?: number): Params
  deleteRemote(address: string, outlet?: number): Params
}

/** It has a siren with sounds to choose from. */
export interface PlaysSounds {
  isSupportCustomMusic(): boolean
}

/** It runs on a battery. */
export interface HasBattery {
  /** In percent. */
  readonly battery: number | undefined
}

/** It takes new firmware by itself, between two times. */
export interface UpdatesItself {
  readonly autoUpgrade: { enable?: boolean; range?: [from: string, to: string] } | undefined
}

/** It only listens, but counts down by itself. */
export interface CountsDown {
  /** Minutes until it goes on, and until it goes off; 0 for what it shan't do. */
  getDelayParams(untilOn: number, untilOff: number): Params
}

/** Rows of its settings page that are there because it can do this. */
export interface HasOwnSettings {
  onRecovery?(page: { navigation: ScreenNavigation }): void
  supportOperateHistory?(): boolean
  supportOverload?(): boolean
  getResetPowerUsageParams?(): Params
}

/** It moves a curtain, a blind or a door. */
export interface MovesSomething {
  /** It knows its ends, so that it can stop between them. */
  canPercentControl(): boolean
}

/** A camera that its maker's own kit shows. */
export interface IsPartnerCamera {
  readonly sn?: string
  readonly ezVedioSerial?: string
  readonly ezToken?: string
}
/** A camera behind a hub, which other programs can watch too. */
export interface IsHubCamera {
  readonly rtspUserName: string
  readonly rtspPassword: string
  readonly ip: string
}
/** A panel on the wall that runs a system of its own. */
export interface IsWallPanel {
  readonly rooted?: boolean
  readonly isMiravoPro?: boolean
  readonly guestMode?: boolean
}
/** A hub that also looks after cameras. */
export interface HasCameraIdentity {
  readonly did: string
  readonly model: string
}

interface Abilities
  extends
    RoadAbilities,
    Switched,
    HasOwnErrors,
    ShowsOnWatch,
    HasChannels,
    ChangesWork,
    HasKeyLocks,
    HasInching,
    HasPowerOnState,
    HasPowerOnLight,
    IsToldPowerOnState,
    KeepsLightScenes,
    HasLampBeads,
    HasReadings,
    TellsFaults,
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
    HasCameraIdentity {}

/** The state object of any thing. */
export type AnyState = PROTOCOL & Partial<Abilities>
