/*
 * Answers the app's calls to general native modules with what a browser offers. Permission
 * questions go to `permissionsStandIn`, settings screens become notices or panel sections, and the
 * colour scheme, time zone and start parameters are read from the page. Callback-style methods
 * start a promise and pass on its result later, so their callers get nothing back directly.
 * `generalStandIns` gathers the modules under their native names.
 */
import type {
  AndroidReactModule,
  EncourageModule,
  iOSReactModule,
  LaunchRateModule,
  LocaltionManager,
  NfcUtils,
  PermissionManagerModule,
  SchemeModule,
  StatusBarStyleManager,
  UIMode,
} from '../general'
import { phone } from '../phone'
import { getTimeZone } from '../services'
import { postCFNotification } from './companions'
import { emitNative } from './emit'
import { compressFiles } from './logging'
import { explain, openSettings, openStartSettings } from './notice'
import { permissionsStandIn } from './permissions'
import { isSwitchedOn } from './phoneAnswers'
import { shareToWhatsApp } from './sharing'
import { simulated } from './simulator'
import { tellLoudspeaker } from './sound'
import { mayStartInBackground } from './widgets'

/**
 * Without `matchMedia` this is undefined: the mode is then "light" and `watchBrowserScheme` does
 * nothing.
 */
const darkMode = globalThis.matchMedia?.('(prefers-color-scheme: dark)')
const getMode = (): UIMode => (darkMode?.matches ? 'dark' : 'light')
export const watchBrowserScheme = (): void =>
  darkMode?.addEventListener('change', () => emitNative('ON_UI_MODE_CHANGED', getMode()))

/** What Android and iPhones both tell of their system. */
const system = {
  getCurrentSystemUIMode: async () => getMode(),
  async getSystemDefaultTimezone() {
    // The app expects the offset under the name `timeZone`.
    const { id, offset } = getTimeZone()
    return { id, timeZone: offset }
  },
}
/**
 * Requests, so the user may see a prompt. "denied", "blocked" and "unavailable" all become false.
 */
const isGranted = (permission: string) => permissionsStandIn.request(permission).then((answer) => answer === 'granted')

const android: Partial<AndroidReactModule> = {
  ...system,
  getPackageChannel: async () => phone.channel,
  getPackageChannelSync: () => phone.channel,
  systemHasOpenedNFC: async () => true,
  // Only checks, and so never prompts, unlike `getPermission` below.
  hasPermission: (permission, callback) =>
    void permissionsStandIn.check(permission).then((answer) => callback(answer === 'granted')),
  getPermission: (permission, callback) => void isGranted(permission).then(callback),
  // This short name matches the panel's Bluetooth setting but no browser permission, so without an
  // answer from the panel it counts as granted. The same holds for "LOCATION" below.
  getBlePermission: (callback) => void isGranted('BLUETOOTH_SCAN').then(callback),
  getLocationPermission: (callback) => void isGranted('LOCATION').then(callback),
  getBLEOpenStatus: (callback) => void isSwitchedOn('bluetoothOn').then(callback),
  goApplicationPermission: openSettings,
  // Calls back at once, without waiting for a choice of network.
  goSettingChooseWifi(callback) {
    openSettings()
    callback(undefined)
  },
  getAudioManagerSetting: async () => ({ mode: 0, speakerOn: true }),
  setAudioManager: (_, speakerOn, isLoud) => tellLoudspeaker(speakerOn, isLoud),
  compressFiles,
  onEventObjectStatistics: () => undefined,
  shareToWhatsApp,
}

/** Writes the steps of the app's start into the browser's timeline, where they can be measured. */
const launch: LaunchRateModule = {
  setModuleStemp: (name) => void performance.mark(name),
  finishLaunch: () => void performance.mark('finishLaunch'),
}
const permissionManager: PermissionManagerModule = {
  /** Opens the app's permissions, or the setting for starts in the background if those aren't allowed yet. */
  jumpToSystemAppSetting: () => (mayStartInBackground() ? openSettings() : openStartSettings()),
  jumpToSystemAppInfo: openSettings,
  // "NOTIFICATIONS" matches neither a panel setting nor a browser permission, so the callback gets
  // true.
  getSystemNotificationPermission: (callback) =>
    void permissionsStandIn.checkNotifications().then((answer) => callback(answer === 'granted')),
  judgeBackgroundStartPermission: async () => mayStartInBackground(),
}
const scheme: SchemeModule = {
  /** The link or NFC tag that has opened the app: `?link=…` or `?tag=…` in the page's address. */
  async getSchemeIntent() {
    // Without a `location` the parameters are empty, and both fields become empty strings rather
    // than null.
    const address = new URLSearchParams(globalThis.location?.search)
    return { schemeUrl: address.get('link') ?? '', readNfcResult: address.get('tag') ?? '' }
  },
}
const nfc: Pick<NfcUtils, 'isSupporNFCReadingAndWrite'> = {
  isSupporNFCReadingAndWrite: async () => true,
}
/**
 * Looks nothing up: the caller's own fallback is the answer.
 */
const geocoder: LocaltionManager = { reverseGeocodeLocation: async (_, fallback) => fallback }

/**
 * The modules typed as partial go through `simulated`; the others implement their whole interface,
 * which the compiler checks.
 */
export const generalStandIns = {
  AndroidReactModule: simulated('AndroidReactModule', android),
  iOSReactModule: { ...system, postCFNotification } satisfies iOSReactModule,
  PermissionManagerModule: permissionManager,
  LaunchRateModule: launch,
  SchemeModule: scheme,
  NfcUtils: simulated('NfcUtils', nfc),
  LocaltionManager: geocoder,
  StatusBarStyleManager: { setColorScheme: () => undefined } satisfies StatusBarStyleManager,
  EncourageModule: { openAppStore: () => explain('store') } satisfies EncourageModule,
}
