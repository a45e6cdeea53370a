import { nativeModule } from './registry'
import type { Callback, Done, NumText } from './types'

/** The devices or scenes of each home-screen widget, by `appWidgetId`. */
export type WidgetMap<T> = Record<string, { detailInfo: T[]; [key: string]: unknown }>

/** A device as a widget shows it. */
export interface WidgetDeviceInfo {
  deviceid: string
  uiid: number
  name: string
  isOffline: boolean
  /** The icon that the user has chosen; -1: none. */
  displayIconType: number
  /** Absent for a plain device with one or more channels. `hbkn_m8`: a relay that switches two lamps or drives a motor. */
  widgetType?: 'curtain' | 'temperature_humidity' | 'fan_light' | 'hbkn_m8'
  /** Whether the device has a single switch; `isOff` is its state. */
  isSingle?: boolean
  isOff?: boolean
  /** Params that switch it on, and off. */
  turnOn?: object
  turnOff?: object
  isAutoMode?: boolean
  switches?: { switch: 'on' | 'off'; outlet: number; channelName?: string }[]
  /** The number of its channels. */
  size?: number
  /** Of a fan with a lamp: whether the lamp is on, and which gear the fan runs in. */
  lightOn?: boolean
  lowStatus?: boolean
  middleStatus?: boolean
  highStatus?: boolean
  /** What a relay switches: 1 lamps, 2 a motor. */
  workMode?: 1 | 2
  /** True until the user has chosen in the app what is connected to the relay. */
  isInitStatus?: boolean
  /** The last command to the relay's motor: 1 opens, 2 closes, 0 stops. */
  motorTurn?: number
  /** One channel, shown as a device of its own. */
  isSplitDevice?: boolean
  currentSplitOutlet?: number
  channelName?: string
}
/** A sensor as a widget shows it. */
export interface WidgetStatusInfo {
  deviceid: string
  uiid: number
  name: string
  isOffline: boolean
  displayIconType: number
  widgetType: 'temperature_humidity' | 'human_sensor' | 'door_sensor'
  currentTemperature?: NumText
  currentTemperatureF?: NumText
  currentHumidity?: NumText
  /** The unit of the temperature: "f" for Fahrenheit. */
  unit?: NumText
  sensorError?: unknown
  /** What is measured: 1 temperature, 2 humidity, 3 both. */
  tempHumiType?: unknown
  motion?: unknown
  lastTriggerTime?: NumText
  /** Of a door sensor: "on" while the door is open. */
  switch?: unknown
}
/** A scene as a widget shows it. */
export interface WidgetSceneInfo {
  id: string
  name: string
  familyName: string
  iconIndex: number
}
/** What Android shows in the widgets of one kind. Has exactly one of the four maps, by `appWidgetId`. */
export interface WidgetUpdatePayload {
  /** Phone number, else e-mail, else one blank. */
  currentUserId: string
  isLogin: boolean
  deviceWidgetData?: WidgetMap<WidgetDeviceInfo>
  remoteAppWidgetData?: WidgetMap<WidgetDeviceInfo>
  sceneAppWidgetData?: WidgetMap<WidgetSceneInfo>
  statusWidgetData?: WidgetMap<WidgetStatusInfo>
}
/** What Android shows in the widgets with a single device. */
export interface SingleWidgetPayload {
  currentUserId: string
  isNotLogin: boolean
  /** By `appWidgetId`. */
  singleAppWidgetData: Record<string, { deviceid: string; [key: string]: unknown }>
  /** By `deviceid`. */
  singleAppWidgetDevices: Record<string, { name: string; isOff: boolean; isOffline: boolean; isNotExist: boolean }>
}

// Android's home-screen widgets are drawn from JSON texts. `finish…LaunchActivity` takes 0 when the user gave up, else
// the configured widget's `appWidgetId`.

/** Widgets with buttons for one device. */
export interface DeviceWidgetModules {
  /** WidgetUpdatePayload with `deviceWidgetData`. */
  createOrUpdateDeviceWidget(json: string): void
  finishDeviceLaunchActivity(value: NumText): void
}
export const DeviceWidgetModules = nativeModule<DeviceWidgetModules>('DeviceWidgetModules')

/** Widgets with buttons for several devices. */
export interface WidgetModules {
  /** WidgetUpdatePayload with `remoteAppWidgetData`. */
  createOrUpdateRemoteWidget(json: string): void
  /** Shows one widget anew after a tap. Takes its record, with the entries marked `isNotExist`. */
  clickToUpdateRemoteWidget(json: string): void
  finishRemoteLaunchActivity(value: NumText): void
}
export const WidgetModules = nativeModule<WidgetModules>('WidgetModules')

/** Widgets that run a scene. */
export interface SceneWidgetModule {
  /** WidgetUpdatePayload with `sceneAppWidgetData`. */
  createOrUpdateSceneWidget(json: string): void
  finishSceneLaunchActivity(value: NumText): void
}
export const SceneWidgetModule = nativeModule<SceneWidgetModule>('SceneWidgetModule')

/** Widgets that show what a sensor measures. */
export interface StatusWidgetModules {
  /** WidgetUpdatePayload with `statusWidgetData`. */
  createOrUpdateStatusWidget(json: string): void
  finishStatusLaunchActivity(value: NumText): void
}
export const StatusWidgetModules = nativeModule<StatusWidgetModules>('StatusWidgetModules')

/** The smallest widgets, which toggle one device, and the tasks with which all widgets open the app. */
export interface AppWidgetModule {
  /** Draws these widgets anew. Takes a SingleWidgetPayload. */
  updateAppWidget(json: string): void
  /** Ends the set-up of a new widget. Takes the record of its task, with `result`: 0 given up, 1 chosen. */
  setSingleAppWidgetResult(json: string): void
  /** The task for which a widget has started the app, or null. Returned only once. A running app gets `onOpeningTask`. */
  getOpeningTask(): Promise<WidgetTask | null>
}
export const AppWidgetModule = nativeModule<AppWidgetModule>('AppWidgetModule')

/** What a home-screen widget wants the app to do (Android). */
export interface WidgetTask {
  /** The kind of task, such as "ACTION_OPEN_DEVICE" or "ACTION_CREATE_SINGLE_APP_WIDGET". */
  action: string
  appWidgetId?: NumText
  appWidgetIds?: NumText[]
  deviceid?: NumText
  /** Button or channel; 0 when absent. */
  index?: number
  isSplitDevice?: boolean
  /** Of a scene. */
  id?: string
}

/** Storage shared with the app's extensions (iOS). */
export interface GroupStorage {
  setValue(value: object, key: string, groupId: string): void
  /** Synchronous. */
  getItemByKey<T>(key: string, groupId: string): T | undefined
  removeValueforKey(key: string, groupId: string): void
}
export const GroupStorage = nativeModule<GroupStorage>('GroupStorage')

/** Files shared with the app's extensions (iOS). */
export interface GroupFileStorage {
  saveFileData(list: object[], fileName: string, groupId: string): Promise<Done>
  removeFileDataforFileName(fileName: string, groupId: string): void
}
export const GroupFileStorage = nativeModule<GroupFileStorage>('GroupFileStorage')

/** The companion app on a watch (iOS). */
export interface WatchModule {
  getIsPaired(): Promise<boolean>
  getIsWatchAppInstalled(): Promise<boolean>
  getReachability(): Promise<boolean>
  getApplicationContext(): Promise<Record<string, unknown>>
  updateApplicationContext(context: { userInfo: object; deviceList: object[]; sceneList: object[]; seq: number }): void
  sendMessage(message: object, onReply: Callback<unknown>, onError: Callback<unknown>): void
  replyToMessage(replyId: string, answer: { error: number }): void
}
export const WatchModule = nativeModule<WatchModule>('WatchModule')

export interface WidgetEvents {
  onOpeningTask: WidgetTask
  watchPaired: boolean
  watchInstalled: boolean
  /** The watch asks the app for something; `replyToMessage` answers. */
  watchMessage: { message: Record<string, unknown>; replyId: string }
}
