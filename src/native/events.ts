/*
 * Lets the app listen to the events of the native modules through one typed function. The name
 * picks the payload type at compile time and, through `sources`, a module at run time; a module
 * that has listener functions gets an emitter of its own, otherwise the app-wide emitter is used.
 * The choice is made at each subscription and no subscription is kept here, so the caller must
 * hold the returned function to stop listening.
 */
import { DeviceEventEmitter, NativeEventEmitter, NativeModules } from 'react-native'
import type { BluetoothEvents } from './bluetooth'
import type { CameraEvents } from './cameras'
import type { DiscoveryEvents } from './discovery'
import type { FileEvents } from './files'
import type { GeneralEvents } from './general'
import type { LoggingEvents } from './logging'
import type { MatterEvents } from './matter'
import type { MediaEvents } from './media'
import type { NetworkEvents } from './network'
import type { PluginEvents } from './pluginHost'
import type { PushEvents } from './push'
import type { SharingEvents } from './sharing'
import type { TimerEvents } from './timers'
import type { WidgetEvents } from './widgets'
import type { WifiEvents } from './wifi'

/**
 * The maps are joined by intersection, so an event name should be unique across them: the same
 * name in two maps would demand a payload that fits both. They come in as types alone, which
 * leaves no import cycle at run time with files such as `./discovery` that import `onNativeEvent`.
 */
type PhoneEvents = GeneralEvents & LoggingEvents & FileEvents & NetworkEvents & TimerEvents & MediaEvents
type RadioEvents = BluetoothEvents & WifiEvents & DiscoveryEvents & MatterEvents
type OtherEvents = PushEvents & CameraEvents & SharingEvents & PluginEvents & WidgetEvents
export type NativeEvents = PhoneEvents & RadioEvents & OtherEvents
/**
 * Also the key type of `sources`, so an event added to a map doesn't compile until its module, or
 * null, is entered there.
 */
export type NativeEventName = keyof NativeEvents

/** The module that each event belongs to on iOS. Null: it comes on Android alone. */
const sources: Record<NativeEventName, string | null> = {
  ON_UI_MODE_CHANGED: 'SysAppearanceModule',
  ASYNC_SCHEME_DATA_URL: 'SchemeModule',
  sendLog: 'LogUtilModule',
  FileDownloadBegin: 'FileModule',
  FileDownloadProgress: 'FileModule',
  onNetworkChange: 'PhoneModule',
  onNoiseLevel: 'AudioRecordModule',
  onPcmSamples: 'AudioRecordModule',
  PUSH_MANAGER_RECEIVE_MESSAGE: 'RNUPush',
  EVENT_GET_BLE_ARR: 'BLEReactModule',
  EVENT_GET_BLE_WIFI_ARR: 'BLEReactModule',
  BleManagerDidUpdateState: 'BleManager',
  BleManagerDiscoverPeripheral: 'BleManager',
  BleManagerStopScan: 'BleManager',
  BleManagerConnectPeripheral: 'BleManager',
  BleManagerDisconnectPeripheral: 'BleManager',
  BleManagerDidUpdateValueForCharacteristic: 'BleManager',
  onBleAdvertising: 'BleAdvertisingModule',
  ESP_TOUCH_FOUND_DEVICE: 'MultiMEspTouchManager',
  RNQXMdnsFound: 'RNQxMdnsModule',
  RNQXMdnsResolved: 'RNQxMdnsModule',
  RNQXMndsUpdateTxt: 'RNQxMdnsModule',
  RNQXMdnsRemove: 'RNQxMdnsModule',
  MdnsFound: 'MdnsModule',
  MdnsResolved: 'MdnsModule',
  MdnsRemove: 'MdnsModule',
  MdnsUpdate: 'MdnsModule',
  MdnsStop: 'MdnsModule',
  MdnsError: 'MdnsModule',
  SEARCH_MATTER_DEVICE: 'MatterMdnsSearchModule',
  LOST_MATTER_DEVICE: 'MatterMdnsSearchModule',
  QXMatterSupportStartCommissionDeviceNotificaiton: 'QXMattertSupportBridge',
  QXMatterSupportStartSetNameNotificaiton: 'QXMattertSupportBridge',
  MatterCommissioningInfo: 'MatterSdkModule',
  MatterAttestation: 'MatterSdkModule',
  MatterCertificateRequest: 'MatterSdkModule',
  MatterAttributeReport: 'MatterSdkModule',
  MatterSubscriptionState: 'MatterSdkModule',
  SY_CONNECT_STATUS_CHANGED: 'CustomCameraModule',
  onVideoStatusChanged: 'CustomCameraModule',
  onVideoUpdateTimestamp: 'CustomCameraModule',
  onSearchLanResult: 'CustomCameraModule',
  onRecordVideoChange: 'RecordPlayerModule',
  onMeariSearchResult: 'RNMeariKit',
  onFetchProgress: 'WebRTCModule',
  SubscribeWXMessage: 'WXApiModule',
  onGoogleAppFlip: 'GoogleAppFlip',
  onAlexaAccountLinking: 'AlexaAccountLinking',
  onPluginRequest: 'CommunicationModule',
  onPluginLeft: 'NavigationModule',
  watchPaired: 'WatchModule',
  watchInstalled: 'WatchModule',
  watchMessage: 'WatchModule',
  EVENT_GET_VELMO_WIFI: null,
  FCM_MANAGER_RECEIVE_MESSAGE: null,
  ON_FCM_MARKETING_NOTIFICATION_ARRIVED: null,
  ON_MARKETING_NOTIFICATION_ARRIVED: null,
  onBackgroundTimer: null,
  onHuaWeiAppFlip: null,
  onOpeningTask: null,
}

/**
 * The native module that sends this event only to its own listeners: on iOS every one, on Android some. Undefined if the
 * event comes through the app-wide channel.
 */
export function getEventSource(name: NativeEventName): object | undefined {
  // Read at each call, so a module that is replaced later counts from the next subscription on.
  const found = NativeModules[sources[name] ?? ''] as Record<string, unknown> | undefined
  // `NativeEventEmitter` calls both functions to tell the module about its listeners, so one alone
  // isn't enough. For example, `sendLog` leads to `LogUtilModule`: with both functions that module
  // is returned, else undefined.
  return found?.addListener && found.removeListeners ? found : undefined
}

/** Listens to an event of the native modules. Returns a function that stops this. */
export function onNativeEvent<E extends NativeEventName>(
  name: E,
  handler: (payload: NativeEvents[E]) => void,
): () => void {
  const source = getEventSource(name)
  const channel = source ? new NativeEventEmitter(source as never) : DeviceEventEmitter
  // Each listener gets all payloads of that name. One that cares for a single job or device must
  // filter them, as `runDownload` does by `jobId`.
  const subscription = channel.addListener(name, handler)
  return () => subscription.remove()
}
