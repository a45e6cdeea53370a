import { nativeModule } from './registry'
import type { Callback, Done, NumText } from './types'

export type UIMode = 'light' | 'dark'
/** Zone id and offset from UTC in hours. */
export interface SystemTimezone {
  id: string
  timeZone: NumText
}
/** Android's audio mode. Read before a call, and set again after it. */
export type AudioMode = NumText

/** Settings, permissions and other data of an Android phone. */
export interface AndroidReactModule {
  /** Where the app was installed from: "google", "china" or another. */
  getPackageChannel(): Promise<string>
  /** Like `getPackageChannel`, but synchronous. */
  getPackageChannelSync(): string

  getCurrentSystemUIMode(): Promise<UIMode>
  getSystemDefaultTimezone(): Promise<SystemTimezone>
  /** Whether the phone has NFC: true, or nothing if not, as some callers take any answer for a yes. */
  systemHasOpenedNFC(): Promise<true | undefined>

  /** Whether the app has this permission. */
  hasPermission(permission: string, callback: Callback<boolean>): void
  /** Asks the user if need be. */
  getPermission(permission: string, callback: Callback<boolean>): void
  /**
   * Asks the user if need be, in one question for searching, connecting and advertising (BLUETOOTH_SCAN, BLUETOOTH_CONNECT,
   * BLUETOOTH_ADVERTISE): the app does all three. True on Android 11 and older, which don't have them.
   */
  getBlePermission(callback: Callback<boolean>): void
  /** The fine location; asks the user if need be, together with the coarse one: Android 12 ignores the fine one alone. */
  getLocationPermission(callback: Callback<boolean>): void
  /** Whether Bluetooth is switched on. */
  getBLEOpenStatus(callback: Callback<boolean>): void
  /** Opens the app's page in the system settings. */
  goApplicationPermission(): void
  /** Opens the system's (Wi-Fi) settings. */
  goSettingChooseWifi(callback: Callback<unknown>): void

  /** Starts searching for the Wi-Fi hotspots of new devices. Found ones come as EVENT_GET_VELMO_WIFI. */
  registerWifiListReceiver(): void
  unRegisterWifiListReceiver(): void
  reStartScanWifiList(): void

  /**
   * Found devices come as EVENT_GET_BLE_ARR. Resolves with "SCAN_BLE_TIMEOUT" when the time is over, rejects with the
   * message "NOT_OPEN_BLUETOOTH" when Bluetooth is off.
   */
  startScanBLE(seconds: number): Promise<string>
  stopScanBLE(): void

  getAudioManagerSetting(): Promise<{ mode: AudioMode; speakerOn: boolean }>
  /** Sets the sound for a call; with `loudspeaker` false it restores the values from before the call. */
  setAudioManager(mode: AudioMode, speakerOn: boolean, loudspeaker: boolean): void

  /** Resolves when the archive is complete. */
  compressFiles(paths: string[], zipPath: string): Promise<Done>
  onEventObjectStatistics(eventId: string, key: string, values: unknown[]): void
  /** Rejects with code "-1001" when WhatsApp is not installed. */
  shareToWhatsApp(text: string): Promise<Done>
}
export const AndroidReactModule = nativeModule<AndroidReactModule>('AndroidReactModule')

/** Settings of an iPhone, and notifications to the app's extensions there. */
export interface iOSReactModule {
  getCurrentSystemUIMode(): Promise<UIMode>
  getSystemDefaultTimezone(): Promise<SystemTimezone>
  /** Sends a notification to the app's extensions. */
  postCFNotification(name: 'setShowWidgetTingsNotification'): void
}
export const iOSReactModule = nativeModule<iOSReactModule>('iOSReactModule')

/** Opens the system's settings, and reads permissions that `PermissionsModule` doesn't have. */
export interface PermissionManagerModule {
  /** Opens the app's page in the phone's settings, with its permissions. */
  jumpToSystemAppSetting(): void
  /** Opens the phone's page with information about the app. */
  jumpToSystemAppInfo(): void
  /** Are notifications allowed? */
  getSystemNotificationPermission(callback: Callback<boolean>): void
  /** May the app start while it is in the background? */
  judgeBackgroundStartPermission(): Promise<boolean>
}
export const PermissionManagerModule = nativeModule<PermissionManagerModule>('PermissionManagerModule')

/** The steps of the app's start: its program is loaded; the stored data are read; links and plug-ins are being loaded. */
export type LaunchStamp =
  | 'LAUNCH_FINISH_LOADING_JS_BUNDLE'
  | 'LAUNCH_FINISH_LOADING_INIT_DATA'
  | 'LAUNCH_FINISH_LOADING_OTHER_THING'
/** Measures how long the start of the app takes. */
export interface LaunchRateModule {
  setModuleStemp(name: LaunchStamp): void
  /** The home tab is on screen. */
  finishLaunch(): void
}
export const LaunchRateModule = nativeModule<LaunchRateModule>('LaunchRateModule')

/** The link and the text of the NFC tag with which the app was opened. Both are empty after a normal start. */
export interface SchemeIntent {
  schemeUrl: string
  readNfcResult: string
}
/** Reads the link or NFC tag that has started the app. */
export interface SchemeModule {
  getSchemeIntent(): Promise<SchemeIntent>
}
export const SchemeModule = nativeModule<SchemeModule>('SchemeModule')

/** Writes NFC tags. */
export interface NfcUtils {
  /** Whether the iPhone has NFC: true, or nothing if not. */
  isSupporNFCReadingAndWrite(): Promise<true | undefined>
  /** Writes the next tag that is held to the phone; iOS shows a sheet meanwhile. Rejects when the user turns away. */
  writeTag(content: string): Promise<void>
  /** Stops waiting for a tag. */
  stopWriting(): void
}
export const NfcUtils = nativeModule<NfcUtils>('NfcUtils')

/** Finds the names of places. */
export interface LocaltionManager {
  /** The name of a place, or `fallback` if it has none. */
  reverseGeocodeLocation(position: { latitude: number; longitude: number }, fallback: string): Promise<string>
}
export const LocaltionManager = nativeModule<LocaltionManager>('LocaltionManager')

/** Sets the colours of the status bar. iOS only. */
export interface StatusBarStyleManager {
  setColorScheme(scheme: UIMode): void
}
export const StatusBarStyleManager = nativeModule<StatusBarStyleManager>('StatusBarStyleManager')

/** Leads users to the app store, where they can rate the app. */
export interface EncourageModule {
  /** Opens the app's page in the phone's app store. */
  openAppStore(): void
}
export const EncourageModule = nativeModule<EncourageModule>('EncourageModule')

export interface GeneralEvents {
  ON_UI_MODE_CHANGED: UIMode
  /** A link or tag that arrives while the app runs. */
  ASYNC_SCHEME_DATA_URL: SchemeIntent
}
