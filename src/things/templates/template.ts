import type { ComponentType, ReactNode } from 'react'
import type { Load, Module, Routes, ScreenNavigation } from '../../core/module'
import type { Light } from '../../ui/sliders/Lamp'
import type { Channel } from '../kits/channelSwitch/records'
import type { GroupEntity } from '../model/GroupEntity'
import type { Thing } from '../model/Thing'
import type { AnyState } from '../protocol/abilities'
import type { DeviceSceneDeviceOperation, DeviceSceneDeviceTrigger } from '../scenes/deviceScenes'
import type { Verified } from '../scenes/sceneContract'

// What a device type is: data plus small functions. Families add keys of their own to these records by declaration merging.

/** One device type. */
export interface TemplateRow {
  uiid: number
  default: DeviceTemplate
  /** The type's name in logs, `template_uiid_<n>` unless the row says otherwise. */
  toString(): string
}

/** One folder of `families`: a module with device types. */
export interface Family extends Module {
  templates: Load<readonly TemplateRow[]>
}

/** A device's params, or another record whose fields aren't fixed. */
export type Params = Record<string, any>
/** Draws a device, or something that it moves, in a square of `size`. */
export type Picture = ComponentType<{
  size: number
  on?: boolean
  online?: boolean
  /** Draws the device in red, as it warns of something. */
  isAlarm?: boolean
  /** The colour and brightness of a lamp; without it lamps are drawn in yellow. */
  light?: Light
  /** How far a curtain or blind is closed, in percent. */
  closed?: number
}>
/** How a device is connected: by Wi-Fi, behind a Zigbee hub, … */
export type Wave = 'wifi' | 'mdns' | 'gsm' | 'bleRemote' | 'zigbee' | 'rtp' | 'matter' | 'main-home-assistant'
/** A way by which a command can reach a device: the cloud, the local network, Bluetooth, Matter, Bluetooth advertisements. */
export type Transport = 'wifi' | 'mdns' | 'ble' | 'matter' | 'bleRemote'
type Route = string

/** All that the app knows of a device type: its pages, list items, state, timers and scenes. */
export interface DeviceTemplate {
  /** A label for us; never shown. */
  name: string
  device: DeviceShape
  icon?: Picture
  /** Replaces `icon` for types whose devices don't all look alike. */
  getIcon?(thing: Thing): Picture | undefined
  /** The colour and brightness of a lamp, which its picture shows. */
  getLight?(thing: Thing): Light | undefined
  /** How far a curtain or blind is closed, which its picture shows. */
  getClosed?(thing: Thing): number | undefined
  /** The phone vibrates when the device has accepted a command. */
  vibrate?: boolean
  listItemTemplate: ListItemTemplate
  /** Renders the device as a sub-device in its hub's list. */
  standaloneRowListItemComponent?: {
    standaloneRowListItemComponent(thing: Thing, navigation: ScreenNavigation): ReactNode
  }
  /** Called for a press on the thing. True if it has opened something other than the thing's page. */
  open?(navigation: ScreenNavigation, thing: Thing): boolean
  detailTemplate: DetailTemplate
  settingTemplate: SettingTemplate
  /** Absent: the type has no timers. */
  timerTemplate?: TimerTemplate
  functionTemplate?: FunctionTemplate
  protocolTemplate: ProtocolTemplate
  /** Absent: the device is never offered in scenes, or what it can do there isn't loaded yet. */
  readonly sceneTemplate?: SceneTemplate
  /** Updates a group whose main device is of this type, when the home is read again. */
  groupTemplate?: { creator(serverItem: ServerItem, group: GroupEntity): GroupEntity }
  deviceSceneTemplate?: DeviceSceneTemplate
  /** The controls for the light with which a lamp turns on after a power cut. */
  startUpTemplate?: { renderModule: Record<string, boolean> }
  lightSceneTemplate?: {
    /** The cloud keeps the list in the device's tags. */
    saveToTags?: boolean
    /** The lamp only receives Bluetooth advertisements: lights are also saved by them. */
    onlyBleRemote?: boolean
    /** Turns on a stored light, for lamps to which it can't be sent unchanged. */
    play?(thing: Thing, light: Params): Promise<unknown>
  }
  cameraType?: 'ezviz_device' | 'meari_device'
  isHue?: boolean
  /** The device has one switch, so widgets show one button. */
  isSingle?: boolean
  /** Which home-screen widgets can show the device: the smallest, those with buttons, those with readings. */
  isSupportSingleAppWidget?: boolean
  isSupportRemoteAppWidget?: boolean
  isSupportStatusWidget?: boolean
  /** Which buttons or readings widgets show for the device, such as "fan_light". */
  widgetType?: string
  /** Lists don't write "On" or "Off" on the device's tile. */
  supportServerParams?: boolean
  /** Means the same as `advertiseSupport` in `device`. */
  advertiseSupport?: boolean
  /** For switches with radar: the user can set one period of the day in which the switch follows the radar. */
  supportSingleEffectiveRange?(thing: Thing): boolean
  /** Like `supportSingleEffectiveRange`, with several periods. */
  supportMultipleEffectiveRange?: boolean
  /** The text for the number of a mode. */
  uiTemplate?: { modeStr?(mode: number): string | undefined }
}

/** How the devices of a type are built: channels and connections. */
export interface DeviceShape {
  /** Channels; ask `DeviceHelper.getDeviceChannelNumber`. */
  size: number
  /** Reads the number of channels from the device's raw state, for types whose devices differ. */
  countChannels?(params: Params): number
  wave: readonly Wave[]
  /** The ways to reach a device, each with its rank; the lowest is tried first. `RequestQueueOperator` needs it. */
  requestPriority?: Partial<Record<Transport, number>>
  /** The device can be controlled over the local network. */
  mdnsSupport?: boolean
  /** The device receives commands as Bluetooth advertisements. */
  advertiseSupport?: boolean
  /** The channels are buttons, and are called so. */
  hasButtons?: boolean
  /** With `bleControlSupport` or the feature `REMOTE_SUPPORT`: commands are sent even if no connection is known. */
  foreverHighlight?: boolean
  bleControlSupport?: boolean
  /** The type is a remote that another device has learned. */
  isRemoteSubDevice?: boolean
  /** A Zigbee gateway. If it is deleted, its sub-devices are, too. */
  isZigbee?: boolean
  matterSupport?: boolean
  /** How many remotes the device can learn. */
  remoteLimit?: number
}

type ListItem = (thing: Thing, navigation: ScreenNavigation, isSplitChannelDevice?: boolean) => ReactNode
/** How lists render a device: as a card, and as a row. */
export interface ListItemTemplate {
  listItemComponent: ListItem
  standaloneRowListItemComponent: ListItem
  /** The fixed name of a channel. It takes the place of the user's name. */
  getSwitchName?(outlet: number): string
  /** The name of a channel until the user names it. */
  getDefaultChannelName?(index: number): string
  /** Commands are sent to the device even if no connection is known. */
  foreverLight?: boolean
}

/** The device's own page. */
export interface DetailTemplate {
  /** Undefined for plug-ins, which bring their own pages. */
  name: keyof Routes | ''
  screenProps: ScreenPropsTemplate
  /** The route of the device's page, if devices of the type have different ones. */
  getTransitionPage?(thing: Thing): keyof Routes
  /** A Zigbee curtain whose page warns of too little power. */
  isAlarm?: boolean
  /** For the history of alarms; that of all actions uses the one in `settingTemplate`. */
  operateRecordTemplate?: OperateRecordTemplate
}
/** Params for the device's page that depend on its type. */
export interface ScreenPropsTemplate {
  /** The page has a button that links a camera to the device. */
  isCameraBindAble: boolean
  /** What the switches on the device's page look like. */
  look?: 'switch' | 'socket' | 'glass'
  /** The colours of the device's page while it is on and off. */
  pageBg?: { onBgColor: string; offBgColor: string }
  /** Hints on what to check while the device is offline, in place of the usual ones. */
  getCustomMaskDescs?(thing: Thing): string[]
  /** Keeps the page usable while the device is offline. */
  hiddenDeviceMask?: boolean | ((thing: Thing) => boolean)
  hiddenMaskFeedBack?: boolean
  /** Hides the button "Try again" while the device is offline. */
  maskHiddenBtn?: boolean
  /** Shows the switch with a Bluetooth mark: the lamp never reports its state. */
  blueControlTip?: boolean
}

/** How to describe the records in the device's history. */
export interface OperateRecordTemplate {
  getActionDescStr?(record: any, tags: any): string
  dataFilter?(record: any, thing: Thing): boolean
  /** Leaves out what has caused each record, such as a timer. */
  withoutTrigger?: boolean
  /** The name of the source for records that come from the device itself. */
  customDeviceTriggerStr?(request: any): string
}

/** What the device's settings page offers, and the routes to which its rows lead. */
export interface SettingTemplate {
  /** The page on which the owner names the device, and perhaps its channels. */
  modifyScreen: Route
  /** The page for inching: the device switches back by itself after a set time. */
  inchingScreen?: Route
  /** Replaces `inchingScreen` for types whose devices have different pages. */
  dynamicInchingScreen?(thing: Thing): Route
  /** The page for the state that the device takes after a power cut. */
  powerOnOffScreen?: Route
  /** That state can be "Toggle". No type sets this. */
  startUpSupportReverse?: boolean
  /** The device can wait before it takes that state. */
  startUpWithDelay?: boolean
  /** That state can be the opposite of the one before the power cut. */
  startUpWithFlip?: boolean
  /** Renders further choices for the state after a power cut, such as a lamp's colour. */
  powerOnOffOtherOperators?(...args: any[]): ReactNode
  /** The page for the lock by which only one of several channels can be on. */
  deviceInnerLockScreen?: Route
  operateHistoryScreen?: Route
  remoteScreen?: Route
  lightSceneScreen?: Route
  operateRecordTemplate?: OperateRecordTemplate
  /** The device can neither be shared nor be put into a group. */
  shortCutSettingForbidden?: boolean
  sharedForbidden?: boolean
  /** Whether the device can be put into a group, if that depends on more than its type. */
  getCustomGroupAbility?(thing: Thing): boolean
  /** Shows the row for the history, whose entries `operateRecordTemplate` describes. */
  historyAbility?: boolean
  /** False hides the row for the firmware's version and updates. */
  showVersion?: boolean
  /** Renders the row about firmware in place of the usual one. */
  customOTAComp?(thing: Thing): ReactNode
  hiddenOTAComp?: boolean
  /** Given the version without its first dot, as a number: 1.0.0 is 10. */
  supportUpgradeUnderV1_0_0?(version: number): boolean
  OTADailogDescStyle?(scheme: string): object
  OTADailogContent?(scheme: string): ReactNode
  /** Shows a row for the hubs that reach this Matter device. */
  showHubCenter?: boolean
  hiddenSysVersion?: boolean
  /** Shows maker and model even if the device's own record doesn't allow it. */
  showBrand?: boolean
  showDeviceId?: boolean
  showUserNameDeviceInfoItem?(thing: Thing): boolean
  showPasswordDeviceInfoItem?(thing: Thing): boolean
  showIpDeviceInfoItem?(thing: Thing): boolean
  showManufacture?: boolean
  showModel?: boolean
  showSnNumber?: boolean
  showMac?: boolean
  /** False hides the name of the firmware. */
  showirmwareName?: boolean
  /** False hides the same row as `showVersion`. */
  showOTASetting?: boolean
  /** Hides the section for what only this type of device has. */
  hiddenAllDeviceSetting?: boolean
  /** Hides the same section as `hiddenAllDeviceSetting`. */
  hideDeviceSetting?: boolean
  /** For hubs: false if the devices behind them can't be deleted. */
  isSupportDelete?: boolean
  deleteDeviceTitle?(): string
  /** `losses`: lines that name what goes with the device, such as its scenes. */
  customDeleteDialog?(context: unknown, onConfirm: () => void, losses: readonly string[]): void
  /** For hubs with security modes: names the modes that this sensor guards. */
  nameModesWith?(hub: Thing, sensor: Thing): Promise<string[]>
  onDeleteDevice?(thing: Thing): void
  /** The user can let another Matter controller pair with the device. */
  supportMatterPairMode?: boolean
  notSupportSwitchFamily?: boolean
  hiddenInShareableList?(thing: Thing): boolean
  /** For hubs: the devices behind them can be shared together with them. */
  supportShareSubDevice?: boolean
  /** For hubs: a card that several people may accept shares the hub without those devices, unless it is sent by WeChat. */
  supportShareSubDeviceAlone?: boolean
  /** For hubs: the page that shares several devices at once leaves those devices out. */
  userSettingNotSupportShareSubDevice?: boolean
  /** The field of the state object that says whether the keys have a light behind them. No page uses it. */
  showBackLightWithFields?: string
  /** Whether this device may be in a group with, or of, the other. */
  groupHandler?(candidate: Thing, thing: Thing): boolean
  getCustomDeviceDescriptionList?(list: any[]): any[]
  getCustomGroupDeviceManageTips?(): string
  /** Shows a row for the settings of a rolling door's motor. */
  supportMotorSetting?: boolean
  /** The device's buttons start scenes, and can be named. */
  isSupportSceneSetting?: boolean
  /** Hints on the page where the user chooses a picture for the device's screen. */
  customScreenConfig?: { translation(): { mainTranslation: string; otherTranslation: string } }
  /** One of our home hubs. The devices behind it have their own hints for when they are offline. */
  isDorrik?: boolean
  /** The library of the device's maker stores its events. */
  ezvizAndMeariAlarmAbility?: boolean
}

/** The action of a timer, as its editor changes it. Only these fields are common to all families. */
export interface AnyTimerOperation {
  isOn?: boolean
  outlet?: number
  /** Names of the outlets, for devices with more of them than the type has channels. */
  outletNames?: string[]
  /** The channels, if one timer sets several. */
  switches?: Channel[]
  turnOn?(operation: unknown): void
  turnOff?(operation: unknown): void
  /** Turns the operation into the action that the timer stores in its field `do`. */
  toTimerDo(operation: unknown): Params
  /** Whether the operation is complete, so that the timer can be saved. */
  valid?(operation: unknown): boolean
  /** What is missing while it isn't valid. */
  verificationPrompt?(): string
}
/** The action of a timer that switches on or off. */
export interface TimerOperation extends AnyTimerOperation {
  switch?: string | undefined
  /** Takes the place of `switch` for devices whose commands say `state`. */
  state?: string | undefined
  /** Whether a stored action is of this kind. No page uses it. */
  filter(action: Params): boolean
  turnOn(operation: unknown): void
  turnOff(operation: unknown): void
}

/** Reads the action from a timer's record; without one it returns the default for a new timer. */
type ParseTimerAction<O> = (action: Params | undefined, thing: Thing) => O
/** How the timers of a type read, edit and describe their actions. */
export interface TimerTemplate<O extends AnyTimerOperation = AnyTimerOperation> {
  operation?: ParseTimerAction<O>
  /** The two actions between which a cycle alternates. */
  startOperation?: ParseTimerAction<O>
  endOperation?: ParseTimerAction<O>
  /** The repeated action of a cycle, where it differs from that of other timers. */
  durationOperation?: ParseTimerAction<O>
  operationComponent?(operation: O, thing: Thing): ReactNode
  listItemDescription?(action: Params, thing: Thing): string
  timerScreenDescription?(operation: O, thing: Thing): string
  /** The action that turns the device off, if that takes more than `turnOff`. */
  getEnd?(thing: Thing): Params
  /** Countdowns of these devices take seconds. */
  supportSeconds?: boolean
  /** The user chooses the one channel that a timer switches. */
  outletAble?: boolean
  /** A timer can switch several channels. */
  mulOutletAble?: boolean
  otherOperationComponent?(props: { operation: O; thing: Thing; submitCallback(): void }): ReactNode
  /** Offers "No change" even if the device has only one channel. */
  singleSupportKeep?: boolean
  /** How many things besides the channels timers can switch, such as a light. */
  otherChannelSize?: number
  /** How many timers a device can have: [all, enabled]. */
  timerNumberLimit?: readonly [number, number]
  /** Sent along with each write of the timer list. */
  extraParams?: Params
  /** The page on which the user chooses what a timer does, in place of controls in the editor. */
  CustomOperationListScreen?: Route
  customTimerManager?(): CustomTimerManager
}
/** Reads and changes the timers of types that store them in their own way. */
export interface CustomTimerManager {
  /** Whether this manager reads the device's timers itself, as they aren't in the cloud's list of devices. */
  isNeedGetTimersForParams(thing: Thing): boolean
  addTimer(thing: Thing, timer: any): Promise<any>
  editTimer(thing: Thing, timer: any, ...rest: any[]): Promise<any>
  [operation: string]: any
}

/** Feature names; the same texts stand in the cloud's `denyFeatures`. */
export interface FunctionTemplate {
  [feature: string]: true | undefined
}

/** How to create the device's state object. */
export interface ProtocolTemplate {
  creator(params: Params, thing: Thing): AnyState
  maxValue?: Record<string, number>
  minValue?: Record<string, number>
  /** The command that sets a param of a lamp to a value. */
  getValueParams?(...args: any[]): Params
}

/** `new Operation({key, value, device})`; the scene module knows the contract. */
export type SceneOperationClass = new (options: any) => any
/** The conditions and actions that a type offers in scenes. */
export interface SceneTemplate {
  conditionOperations?: Record<string, SceneOperationClass>
  taskOperations?: Record<string, SceneOperationClass>
  /** The device may both start a scene and act in it. */
  meanWhile?: boolean
  /** Why a trigger of this device can't be saved beside those of all other scenes; false when it can. */
  verifyTrigger?(trigger: any): Verified | false
  getSupportScene?(thing: Thing, isCondition: boolean, isNormal: boolean): boolean
  /** Devices that aren't on a Wi-Fi yet can't take part. */
  configureWifi?: boolean
  /** Whether this device can't start scenes in its present state. */
  customFilterUnSupportDevice?(thing: Thing): boolean
  sceneSupportGroupThing?: boolean
  /** These devices can act only in scenes that a tap starts. */
  onlySupportNormalScene?: boolean
  /** The plug-in of these devices has its own page for scenes. */
  customScene?: boolean
  selectTaskOperationsShowDialog?(options: { confirmCallBack(): void }): void
  /** The values among which the user chooses for an operation. */
  getKeyAndValue?(type: string): { list: any[] }
  /** For bed lamps: with `lightLinkWithMode`, an action that sets the brightness can't set a mode. */
  linkSetting?: Params
  /** For Zigbee lights: the parts of an action, before the user chooses any. */
  defualtValue?: Params
  /** Called for each device when a scene has been deleted. */
  onDeleteScene?(thing: Thing, scene: any): void
  /** Further props for the operations, by the operation's key. */
  otherOperationProps?: Record<string, Params>
}

/** How events of this type make cameras record, and the scene that the cloud keeps for a single device. */
export interface DeviceSceneTemplate {
  deviceFeatureSceneTrigger?: {
    deviceSceneTriggerProtocol: { getTriggerDesc(expression: string, device: Thing): string }
    deviceSceneTriggerComp(device: Thing, trigger: any, callBack: (...args: any[]) => void): ReactNode
  }
  /** The classes for trigger and action of the scene that the cloud keeps for this device. */
  deviceFeatureScene?: {
    deviceSceneTrigger: typeof DeviceSceneDeviceTrigger
    deviceSceneOperation: typeof DeviceSceneDeviceOperation
  }
  supportCameraEvent?: boolean
}

/** One entry of the cloud's list of things. */
export interface ServerItem {
  /** 1, 2 and 5 are devices; 3, 4 and 6 are groups. */
  itemType: number
  itemData: Params
  index?: number
}
