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
  /** Its print name, `template_uiid_<n>` unless the row says otherwise. */
  toString(): string
}

/** One folder of `families`: the same manifest as every module has, and its types. */
export interface Family extends Module {
  templates: Load<readonly TemplateRow[]>
}

export type Params = Record<string, any>
export type Picture = ComponentType<{
  size: number
  on?: boolean
  online?: boolean
  /** It is on because something is wrong. */
  isAlarm?: boolean
  /** What a lamp shines in now; without it lamps are drawn in the usual yellow. */
  light?: Light
  /** How far it is closed, in percent, for drawings of what a motor moves. */
  closed?: number
}>
export type Wave = 'wifi' | 'mdns' | 'gsm' | 'bleRemote' | 'zigbee' | 'rtp' | 'matter' | 'main-home-assistant'
export type Road = 'wifi' | 'mdns' | 'ble' | 'matter' | 'bleRemote'
type Route = string

export interface DeviceTemplate {
  /** A label for us; never shown. */
  name: string
  device: DeviceShape
  icon?: Picture
  /** For types whose devices don't all look alike. */
  getIcon?(thing: Thing): Picture | undefined
  /** For lamps: what it shines in now, which its picture shows everywhere. */
  getLight?(thing: Thing): Light | undefined
  /** For what a motor moves: how far it is closed, which its picture shows everywhere. */
  getClosed?(thing: Thing): number | undefined
  vibrate?: boolean
  listItemTemplate: ListItemTemplate
  /** Draws the device as a sub-device in its hub's list. */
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
  groupTemplate?: { creator(serverItem: ServerItem, group: GroupEntity): GroupEntity }
  deviceSceneTemplate?: DeviceSceneTemplate
  startUpTemplate?: { renderModule: Record<string, boolean> }
  lightSceneTemplate?: {
    saveToTags?: boolean
    onlyBleRemote?: boolean
    /** Plays a stored light, where it can't always be sent as it stands. */
    play?(thing: Thing, light: Params): Promise<unknown>
  }
  cameraType?: 'ezviz_device' | 'meari_device'
  isHue?: boolean
  isSingle?: boolean
  isSupportSingleAppWidget?: boolean
  isSupportRemoteAppWidget?: boolean
  isSupportStatusWidget?: boolean
  widgetType?: string
  supportServerParams?: boolean
  advertiseSupport?: boolean
  supportSingleEffectiveRange?(thing: Thing): boolean
  supportMultipleEffectiveRange?: boolean
  /** A numbered mode in words. */
  uiTemplate?: { modeStr?(mode: number): string | undefined }
}

export interface DeviceShape {
  /** Channels; ask `DeviceHelper.getDeviceChannelNumber`. */
  size: number
  /** For types that leave it to each device how many it has: reads them from its raw state. */
  countChannels?(params: Params): number
  wave: readonly Wave[]
  /** The roads of a command in rising order; a type without it can't be driven by the request queue. */
  requestPriority?: Partial<Record<Road, number>>
  mdnsSupport?: boolean
  advertiseSupport?: boolean
  /** Its channels are buttons to press. */
  hasButtons?: boolean
  foreverHighlight?: boolean
  bleControlSupport?: boolean
  isRemoteSubDevice?: boolean
  /** A Zigbee gateway: its sub-devices leave the list with it. */
  isZigbee?: boolean
  matterSupport?: boolean
  remoteLimit?: number
}

type ListItem = (thing: Thing, navigation: ScreenNavigation, isSplitChannelDevice?: boolean) => ReactNode
export interface ListItemTemplate {
  listItemComponent: ListItem
  standaloneRowListItemComponent: ListItem
  getSwitchName?(outlet: number): string
  getDefaultChannelName?(index: number): string
  foreverLight?: boolean
}

export interface DetailTemplate {
  /** Undefined for plug-ins, which bring their own pages. */
  name: keyof Routes | ''
  screenProps: ScreenPropsTemplate
  getTransitionPage?(thing: Thing): keyof Routes
  isAlarm?: boolean
  operateRecordTemplate?: OperateRecordTemplate
}
export interface ScreenPropsTemplate {
  isCameraBindAble: boolean
  /** What a page with one switch, or several, draws them as. */
  look?: 'switch' | 'socket' | 'glass'
  /** The colours of the device's page while it is on and off. */
  pageBg?: { onBgColor: string; offBgColor: string }
  getCustomMaskDescs?(thing: Thing): string[]
  hiddenDeviceMask?: boolean | ((thing: Thing) => boolean)
  hiddenMaskFeedBack?: boolean
  maskHiddenBtn?: boolean
  /** Draws the switch with a Bluetooth mark: the lamp never reports its state. */
  blueControlTip?: boolean
}

export interface OperateRecordTemplate {
  getActionDescStr?(record: any, tags: any): string
  dataFilter?(record: any, thing: Thing): boolean
  withoutTrigger?: boolean
  /** What to name as the source of records that come from the device itself. */
  customDeviceTriggerStr?(request: any): string
}

export interface SettingTemplate {
  modifyScreen: Route
  inchingScreen?: Route
  dynamicInchingScreen?(thing: Thing): Route
  powerOnOffScreen?: Route
  startUpSupportReverse?: boolean
  /** The power-on state can be delayed, and can be the opposite of the last one. */
  startUpWithDelay?: boolean
  startUpWithFlip?: boolean
  powerOnOffOtherOperators?(...args: any[]): ReactNode
  deviceInnerLockScreen?: Route
  operateHistoryScreen?: Route
  remoteScreen?: Route
  lightSceneScreen?: Route
  operateRecordTemplate?: OperateRecordTemplate
  shortCutSettingForbidden?: boolean
  sharedForbidden?: boolean
  getCustomGroupAbility?(thing: Thing): boolean
  historyAbility?: boolean
  showVersion?: boolean
  customOTAComp?(thing: Thing): ReactNode
  hiddenOTAComp?: boolean
  /** Given the version without its first dot, as a number: 1.0.0 is 10. */
  supportUpgradeUnderV1_0_0?(version: number): boolean
  OTADailogDescStyle?(scheme: string): object
  OTADailogContent?(scheme: string): ReactNode
  showHubCenter?: boolean
  hiddenSysVersion?: boolean
  showBrand?: boolean
  showDeviceId?: boolean
  showUserNameDeviceInfoItem?(thing: Thing): boolean
  showPasswordDeviceInfoItem?(thing: Thing): boolean
  showIpDeviceInfoItem?(thing: Thing): boolean
  showManufacture?: boolean
  showModel?: boolean
  showSnNumber?: boolean
  showMac?: boolean
  showirmwareName?: boolean
  showOTASetting?: boolean
  hiddenAllDeviceSetting?: boolean
  hideDeviceSetting?: boolean
  isSupportDelete?: boolean
  deleteDeviceTitle?(): string
  customDeleteDialog?(context: unknown, onConfirm: () => void): void
  onDeleteDevice?(thing: Thing): void
  supportMatterPairMode?: boolean
  notSupportSwitchFamily?: boolean
  hiddenInShareableList?(thing: Thing): boolean
  supportShareSubDevice?: boolean
  supportShareSubDeviceAlone?: boolean
  userSettingNotSupportShareSubDevice?: boolean
  showBackLightWithFields?: string
  /** Whether this device may be in a group with, or of, the other. */
  groupHandler?(candidate: Thing, thing: Thing): boolean
  getCustomDeviceDescriptionList?(list: any[]): any[]
  getCustomGroupDeviceManageTips?(): string
  supportMotorSetting?: boolean
  /** Its buttons start scenes, and can be named. */
  isSupportSceneSetting?: boolean
  customScreenConfig?: { translation(): { mainTranslation: string; otherTranslation: string } }
  isDorrik?: boolean
  /** The maker's own library stores its events. */
  ezvizAndMeariAlarmAbility?: boolean
}

/** What a timer does, as its editor changes it. This is all that shared code knows of it: each family has fields of its own. */
export interface AnyTimerOperation {
  isOn?: boolean
  outlet?: number
  /** For families that name channels beyond those of the type. */
  outletNames?: string[]
  /** Where one timer sets several channels. */
  switches?: Channel[]
  turnOn?(operation: unknown): void
  turnOff?(operation: unknown): void
  toTimerDo(operation: unknown): Params
  valid?(operation: unknown): boolean
  /** What is missing while it isn't valid. */
  verificationPrompt?(): string
}
/** For timers that switch on or off. */
export interface TimerOperation extends AnyTimerOperation {
  switch?: string | undefined
  state?: string | undefined
  filter(action: Params): boolean
  turnOn(operation: unknown): void
  turnOff(operation: unknown): void
}

/** Reads what a timer does from its record; without one it is the usual for a new timer. */
type ParseTimerAction<O> = (action: Params | undefined, thing: Thing) => O
export interface TimerTemplate<O extends AnyTimerOperation = AnyTimerOperation> {
  operation?: ParseTimerAction<O>
  startOperation?: ParseTimerAction<O>
  endOperation?: ParseTimerAction<O>
  /** The repeated action of a cycle, where it differs from that of other timers. */
  durationOperation?: ParseTimerAction<O>
  operationComponent?(operation: O, thing: Thing): ReactNode
  listItemDescription?(action: Params, thing: Thing): string
  timerScreenDescription?(operation: O, thing: Thing): string
  /** The action that ends all that the device does now, where that isn't said in one word. */
  getEnd?(thing: Thing): Params
  /** Countdowns of these devices take seconds. */
  supportSeconds?: boolean
  outletAble?: boolean
  mulOutletAble?: boolean
  otherOperationComponent?(props: { operation: O; submitCallback(): void }): ReactNode
  singleSupportKeep?: boolean
  otherChannelSize?: number
  /** [all, enabled] */
  timerNumberLimit?: readonly [number, number]
  /** Sent along with each write of the timer list. */
  extraParams?: Params
  CustomOperationListScreen?: Route
  customTimerManager?(): CustomTimerManager
}
/** For types that keep their timers in a way of their own. */
export interface CustomTimerManager {
  isNeedGetTimersForParams(thing: Thing): boolean
  addTimer(thing: Thing, timer: any): Promise<any>
  editTimer(thing: Thing, timer: any, ...rest: any[]): Promise<any>
  [operation: string]: any
}

/** Feature names; the same texts stand in the cloud's `denyFeatures`. */
export interface FunctionTemplate {
  [feature: string]: true | undefined
}

export interface ProtocolTemplate {
  creator(params: Params, thing: Thing): AnyState
  maxValue?: Record<string, number>
  minValue?: Record<string, number>
  getValueParams?(...args: any[]): Params
}

/** `new Operation({key, value, device})`; the scene module knows the contract. */
export type SceneOperationClass = new (options: any) => any
export interface SceneTemplate {
  conditionOperations?: Record<string, SceneOperationClass>
  taskOperations?: Record<string, SceneOperationClass>
  meanWhile?: boolean
  /** Why a trigger of this device can't be saved beside those of all other scenes; false when it can. */
  verifyTrigger?(trigger: any): Verified | false
  getSupportScene?(thing: Thing, isCondition: boolean, isNormal: boolean): boolean
  configureWifi?: boolean
  customFilterUnSupportDevice?(thing: Thing): boolean
  sceneSupportGroupThing?: boolean
  onlySupportNormalScene?: boolean
  customScene?: boolean
  selectTaskOperationsShowDialog?(options: { confirmCallBack(): void }): void
  getKeyAndValue?(type: string): { list: any[] }
  linkSetting?: Params
  defualtValue?: Params
  onDeleteScene?(thing: Thing, scene: any): void
  otherOperationProps?: Record<string, Params>
}

export interface DeviceSceneTemplate {
  deviceFeatureSceneTrigger?: {
    deviceSceneTriggerProtocol: { getTriggerDesc(expression: string, device: Thing): string }
    deviceSceneTriggerComp(device: Thing, trigger: any, callBack: (...args: any[]) => void): ReactNode
  }
  /** What the cloud's scene for this device is made of. */
  deviceFeatureScene?: {
    deviceSceneTrigger: typeof DeviceSceneDeviceTrigger
    deviceSceneOperation: typeof DeviceSceneDeviceOperation
  }
  supportCameraEvent?: boolean
}

/** One entry of the cloud's list of things. */
export interface ServerItem {
  itemType: number
  itemData: Params
  index?: number
}
