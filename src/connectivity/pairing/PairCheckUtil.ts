import { LogUtil } from '../../core/log/LogUtil'
import { AndroidReactModule } from '../../native/general'
import { Permission, PermissionsModule } from '../../native/permissions'
import { phone } from '../../native/phone'
import { answerOf } from '../../native/registry'
import { WifiInfoModule } from '../../native/wifi'
import { PermissionManager } from '../../ui/permissions/PermissionManager'
import { askWithExplanation } from '../../ui/permissions/PermissionUtils'
import { utf8ToBytes } from '../../core/util/crypto'
import { grantBlePermission } from '../bluetooth/permissions'
import { PAIR_TYPE } from './PAIR_TYPE'
import { isHAPORNXWiFiSSID, isVelmoWiFiSSID } from './wifiNames'

/**
 * The faults that a Wi-Fi's name (SSID) or password can have, in the order in which they are checked. `IS_VELMO_SSID`: it is a
 * new device's own network; `SSID_CONTAIN_5G`: its name says that it is a 5 GHz network, which most devices can't join.
 */
const validity = [
  'SSID_EMPTY',
  'IS_VELMO_SSID',
  'PASSWORD_EMPTY',
  'SSID_CONTAIN_5G',
  'PASSWORD_CONTAIN_CHINESE',
  'PASSWORD_CONTAIN_BLANK',
  'SSID_OVERSIZE',
  'PASSWORD_OVERSIZE',
  'CORRECT',
] as const
export type WifiValidity = (typeof validity)[number]
const WIFI_VALIDITY_CODE = Object.fromEntries(validity.map((name) => [name, name])) as { [N in WifiValidity]: N }

/** The length of a text in bytes. */
const transStringAsBytes = (text: string): number => utf8ToBytes(text).length

interface Limits {
  ssid: readonly [min: number, max: number]
  password: readonly [min: number, max: number]
}
/** Limits without a minimum. */
const upTo = (ssid: number, password: number): Limits => ({ ssid: [0, ssid], password: [0, password] })
const overBluetooth: Limits = { ssid: [1, 32], password: [8, 63] }
const { FAST_MODE, FUSE_PAIR, ALL_DEVICE, MUL_ESP, SOFT_AP, IOT_PAIR, P2P_PAIR } = PAIR_TYPE

/** How long a Wi-Fi's name and password may be, in bytes, by kind of pairing. */
const limits: Record<number, Limits> = {
  ...Object.fromEntries(
    [FAST_MODE, FUSE_PAIR, ALL_DEVICE, MUL_ESP, SOFT_AP, IOT_PAIR.QR_CODE].map((kind) => [kind, upTo(32, 63)]),
  ),
  [PAIR_TYPE.YKINFRARED_PAIR]: upTo(32, 64),
  [PAIR_TYPE.AP]: upTo(31, 63),
  [PAIR_TYPE.FAST_TO_COMPATIBLE]: upTo(31, 63),
  [IOT_PAIR.VOICE]: upTo(31, 31),
  [P2P_PAIR.WIFI]: upTo(32, 23),
  [PAIR_TYPE.MATTER_PAIR]: overBluetooth,
  [PAIR_TYPE.BLUE_TOOTH]: overBluetooth,
}
/** Limit for name and password together in the QR code for a camera. */
const maxInCode = 50

/** Makes a check of the length of the name or password. */
const fits = (field: keyof Limits) => (ssid: string, password: string, kind: number) => {
  const size = { ssid: transStringAsBytes(ssid), password: transStringAsBytes(password) }
  if (kind === P2P_PAIR.QR_CODE) return size.ssid + size.password <= maxInCode
  const [min, max] = limits[kind]?.[field] ?? [1, 0]
  return size[field] >= min && size[field] <= max
}
const validSSIDBytes = fits('ssid')
const validPWDBytes = fits('password')

type Rule = (ssid: string, password: string, kind: number) => boolean
/** For each fault: whether a Wi-Fi name and password have it. */
const rules: Partial<Record<WifiValidity, Rule>> = {
  SSID_EMPTY: (ssid) => !ssid,
  IS_VELMO_SSID: isVelmoWiFiSSID,
  PASSWORD_EMPTY: (_, password) => !password,
  SSID_CONTAIN_5G: (ssid) => ssid.includes('5G'),
  PASSWORD_CONTAIN_CHINESE: (_, password) => /[\u4E00-\u9FFF]/.test(password),
  PASSWORD_CONTAIN_BLANK: (_, password) => /\s/.test(password),
  SSID_OVERSIZE: (...entry) => !validSSIDBytes(...entry),
  PASSWORD_OVERSIZE: (ssid, password, kind) => Boolean(password) && !validPWDBytes(ssid, password, kind),
}

const { android, ios } = Permission
const location = phone.isAndroid ? android.ACCESS_FINE_LOCATION : ios.LOCATION_WHEN_IN_USE
/** In MHz: networks above this frequency are in the 5 GHz band. */
const from5GHz = 4900

/** The answer to a permission request; false if the phone can't ask. */
async function askSafely(ask: () => Promise<boolean>): Promise<boolean> {
  try {
    return await ask()
  } catch (error) {
    LogUtil.warn('PairCheckUtil ', 'not asked ', (error as Error)?.message)
    return false
  }
}

/** Asks for a permission, with an explanation by the name `key`. `isSysRequest`: the phone's own prompt was shown. */
async function askAndExplain(key: string, ask: () => Promise<boolean>) {
  const { answer, isSysRequest } = await askWithExplanation(key, () => askSafely(ask))
  return { isGranted: answer, isSysRequest }
}

/** Checks the home Wi-Fi that was entered for a device, and the permissions that adding a device needs. */
export const PairCheckUtil = {
  WIFI_VALIDITY_CODE,
  /** The first fault of a Wi-Fi name and password, or "CORRECT". */
  checkWifiValidity: (...entry: Parameters<Rule>): WifiValidity =>
    PairCheckUtil.findWifiFaults(...entry)[0] ?? 'CORRECT',
  findWifiFaults: (...entry: Parameters<Rule>): WifiValidity[] => validity.filter((name) => rules[name]?.(...entry)),
  validSSIDBytes,
  validPWDBytes,
  transStringAsBytes,
  isVelmoWiFiSSID,
  isHAPORNXWiFiSSID,

  async is5GWifi(ssid: string): Promise<boolean> {
    if (ssid.endsWith('5G')) return true
    const current = await WifiInfoModule.getCurrentNetwork().catch(() => undefined)
    return current?.ssid === ssid && current.frequency > from5GHz
  },

  checkLocationAuth: async (): Promise<boolean> => (await PermissionsModule.check(location)) === 'granted',
  checkLocationService: (): Promise<boolean> => WifiInfoModule.isLocationServiceOn(),
  grantLocationAuth: async (): Promise<boolean> =>
    phone.isAndroid
      ? answerOf((callback) => AndroidReactModule.getLocationPermission(callback))
      : (await PermissionsModule.request(location)) === 'granted',
  grantLocationService: (): Promise<boolean> => askSafely(() => WifiInfoModule.requestLocationService()),
  async checkBlePermission(): Promise<boolean> {
    const needed = phone.isAndroid ? android.BLUETOOTH_SCAN : ios.BLUETOOTH_PERIPHERAL
    const answer = await PermissionsModule.check(needed)
    return answer === 'granted' || (phone.isAndroid && answer === 'unavailable') // Android 11 and older need no permission
  },
  grantBlePermission,

  /** Asks for the Bluetooth permission, and explains the reason beside the system's prompt. */
  async grantBlePermissionWithDialog(): Promise<{ bleService: boolean; isSysRequest: boolean } | true> {
    if (phone.isIOS) return true
    const { isGranted, isSysRequest } = await askAndExplain('BLUETOOTH_SCAN', grantBlePermission)
    return { bleService: isGranted, isSysRequest }
  },
  async grantLocationAuthWithDialog(): Promise<{ hasAuth: boolean; isSysRequest: boolean }> {
    const ask = () => PairCheckUtil.grantLocationAuth()
    const { isGranted, isSysRequest } = await askAndExplain(`${android.ACCESS_FINE_LOCATION}WIFI`, ask)
    return { hasAuth: isGranted, isSysRequest }
  },

  /** Opens the phone's Wi-Fi settings. */
  goSetting: (): void =>
    phone.isAndroid
      ? AndroidReactModule.goSettingChooseWifi(() => undefined)
      : PermissionManager.jumpToSystemAppSetting(),
}
