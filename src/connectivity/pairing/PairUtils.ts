import { androidQ } from '../../core/config/pairing'
import { LogUtil } from '../../core/log/LogUtil'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { BLEReactModule } from '../../native/bluetooth'
import { phone } from '../../native/phone'
import { answerOf } from '../../native/registry'
import { ApManager, WifiControlModule } from '../../native/wifi'
import { onBackKey } from '../../ui/overlays/backKey'
import { checkHasOpenBlueTooth } from '../bluetooth/permissions'
import { decodeCryptData, encodeCryptData } from '../bluetooth/frames'
import { hotspotVisit } from './hotspotVisit'
import { getIdFromSSID, isDeviceHotspot, isHAPORNXWiFiSSID } from './wifiNames'

const tag = 'PairUtils '

/** The ways to add a device, by the cloud's numbers. */
export const pairModes = {
  /** Over the device's own Wi-Fi network, unencrypted: older devices. */
  PAIR_MODE_AP: 0,
  /** Over the device's own Wi-Fi network, encrypted: newer devices. */
  PAIR_MODE_SOFT_AP: 1,
  /** Over Bluetooth. Afterwards the device reaches the cloud by HTTP requests. */
  PAIR_MODE_BLE_HTTP: 2,
  /** Over Bluetooth. Afterwards the device reaches the cloud over a lasting connection. */
  PAIR_MODE_BLE_WS: 3,
  /** Over Bluetooth, which is also the only way to control the device afterwards. */
  PAIR_MODE_BLE_CONTROL: 4,
  PAIR_MODE_ZIGBEE_SUB_DEVICE: 5,
  PAIR_MODE_BLE_CAMERA_DEVICE: 6,
} as const
const { PAIR_MODE_AP, PAIR_MODE_SOFT_AP, PAIR_MODE_BLE_HTTP, PAIR_MODE_BLE_WS, PAIR_MODE_BLE_CONTROL } = pairModes
const hotspotModes: readonly number[] = [PAIR_MODE_AP, PAIR_MODE_SOFT_AP]
const bluetoothModes: readonly number[] = [
  PAIR_MODE_BLE_HTTP,
  PAIR_MODE_BLE_WS,
  PAIR_MODE_BLE_CONTROL,
  pairModes.PAIR_MODE_BLE_CAMERA_DEVICE,
]

/** Reads the ways to add a device from the cloud's record: a number, a list, or a text with commas. */
function getPairMode(pairMode: unknown): number[] {
  const parts = Array.isArray(pairMode) ? pairMode : String(pairMode ?? '').split(',')
  const isMode = (mode: number) => Number.isInteger(mode) && mode >= 0 && mode <= 6
  return parts.filter((part) => String(part).trim() !== '').flatMap((part) => (isMode(+part) ? [+part] : []))
}

/** A text, plain or enciphered, with what is needed to convert it. */
interface Secret {
  iv: string
  /** The device's own key, hexadecimal. */
  key: string
  data: string
}

/** The native module that joins Wi-Fi networks. */
const getJoiner = () => (phone.isAndroid ? ApManager : WifiControlModule)

/**
 * Calls `handler` for the back key while the page is in front; with `isOnce` only until the user leaves the page. Returns a
 * function that stops this.
 */
function bindBackKey(navigation: ScreenNavigation, handler: () => unknown, isOnce = false): () => void {
  let release: (() => void) | undefined
  const bind = () => {
    release ??= onBackKey(() => {
      handler()
      return true
    })
  }
  const unbind = () => {
    release?.()
    release = undefined
  }
  const stops = [
    navigation.addListener('focus', bind),
    navigation.addListener('blur', () => {
      unbind()
      if (isOnce) end()
    }),
  ]
  if (navigation.isFocused()) bind()
  const end = () => {
    unbind()
    for (const stop of stops) stop()
  }
  return end
}

/** The navigation of a page, from which the stacks around the page can be reached. */
type Nested = ScreenNavigation & { getParent?(): Nested | undefined; getState?(): { routes: { name: string }[] } }

/** Helpers of the pages that add a device. */
export const PairUtils = {
  ...pairModes,
  sleep: (milliseconds: number): Promise<void> => new Promise((done) => setTimeout(done, milliseconds)),

  /** Joins a Wi-Fi network; true if that has worked. */
  async connectAssignWifi(ssid: string, password: string): Promise<boolean> {
    const isHotspot = isDeviceHotspot(ssid)
    if (isHotspot) hotspotVisit.begin()
    const answer = await getJoiner().connectAssignWifi(ssid, password)
    if (!isHotspot && answer === 'connect') hotspotVisit.end()
    LogUtil.info(tag, 'connectAssignWifi response :', answer)
    return answer === 'connect'
  },
  /** The name of one new device's Wi-Fi network that the phone finds. `scanVelmoHeaderWifiList` finds all. */
  scanVelmoHeaderWifiSSID: (asList: false) => ApManager.scanVelmoHeaderWifi(asList),
  /** The Wi-Fi networks of all new devices that the phone finds. */
  scanVelmoHeaderWifiList: async (): Promise<{ ssid: string; rssi?: number }[]> => {
    const list = await ApManager.scanVelmoHeaderWifi(true).catch(() => undefined)
    return Array.isArray(list) ? list : []
  },
  getCurrentWifiSSID: (): Promise<string> => getJoiner().getCurrentWifiSSID(),
  checkHasBlueToothAuth: () => answerOf((callback) => BLEReactModule.getBluetoothPermission(callback)),
  checkHasOpenBlueTooth,

  /** The name of a new device, with the end of its id. */
  getDefaultDeviceName: (deviceid?: string): string =>
    deviceid ? I18n.t('MY_DEVICE', { id: deviceid.slice(-6) }) : I18n.t('my_smart_socketone'),
  getIdFromSSID,
  /** Whether this is the Wi-Fi network of a camera that is being added. */
  isHAPORNXWifi: isHAPORNXWiFiSSID,
  getPairMode,
  /** The first of a device's pairing modes that uses the device's own network. */
  getApPairMode: (pairMode: unknown): number =>
    getPairMode(pairMode).find((mode) => hotspotModes.includes(mode)) ?? PAIR_MODE_AP,
  /** The first of a device's pairing modes that uses Bluetooth. */
  getBlePairMode: (pairMode: unknown): number =>
    getPairMode(pairMode).find((mode) => bluetoothModes.includes(mode)) ?? PAIR_MODE_BLE_HTTP,

  /** Enciphers a text with the device's own key. */
  encryptionData: ({ iv, key, data }: Secret): string => encodeCryptData({ iv, secretKey: key, data }),
  /** Deciphers a text with the device's own key. Throws if the key or the text is wrong. */
  decryptionData: ({ iv, key, data }: Secret): string => decodeCryptData({ iv, secretKey: key, data }),

  /** Handles the back key until the user leaves the page for the first time. */
  registerBackHandlerEvent: (navigation: ScreenNavigation, handler: () => unknown) =>
    bindBackKey(navigation, handler, true),
  /** Handles the back key whenever the page is in front. Returns a function that stops this. */
  newRegisterBackHandlerEvent: (navigation: ScreenNavigation, handler: () => unknown) =>
    bindBackKey(navigation, handler),
  /** `newRegisterBackHandlerEvent`, but returns an object whose `remove` stops it. */
  newRegisterBackHandlerEventWithRemove: (navigation: ScreenNavigation, handler: () => unknown) => ({
    remove: bindBackKey(navigation, handler),
  }),
  /** The page to go back to when the user gives up: the choice of devices to add, if it is open, else the home page. */
  getBackRouterKey(navigation: ScreenNavigation): 'AddDeviceScreen' | 'Home' {
    const holdsIt = (stack?: Nested) => stack?.getState?.().routes.some(({ name }) => name === 'AddDeviceScreen')
    try {
      const own = navigation as Nested
      return holdsIt(own) || holdsIt(own.getParent?.()) ? 'AddDeviceScreen' : 'Home'
    } catch {
      return 'Home'
    }
  },
}

/** Whether the user has to join a device's network in the phone's settings. */
export const mustJoinByHand = (): boolean => phone.isAndroid && phone.apiLevel >= androidQ
