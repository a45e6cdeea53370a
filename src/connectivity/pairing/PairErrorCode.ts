/**
 * The kinds of failures while a device is added. They decide which help the user gets. Each entry of the table below has
 * one; a step that knows more can pass another kind with the failure (`Failure.kind`).
 */
export type FailureKind =
  /** The device has refused the home Wi-Fi, mostly for its password. */
  | 'wifi'
  /** The device can't tell which Wi-Fi it sees. */
  | 'noWifi'
  /** No device has joined the home Wi-Fi that the phone has sent out, for an unknown reason. */
  | 'unheard'
  | 'notFound'
  /** The device was found, but no longer answers. */
  | 'silent'
  /** The pairing as a whole has taken too long. */
  | 'late'
  /** The phone's own Bluetooth is off. */
  | 'noBluetooth'
  /** The device was set up before and refuses the password. */
  | 'locked'
  /** The phone is still connected to the device's own network. */
  | 'away'
  | 'notAllowed'
  | 'noCloud'
  /** The cloud has refused the device, or hasn't answered. */
  | 'refused'
  /** Like "refused", but the cloud's error code may say that the device is in another account. */
  | 'unregistered'
  /** The device is in another account. */
  | 'others'
  /** The device's maker isn't certified, and the user has cancelled. */
  | 'unverified'
  /** No hub of the home supports this device. */
  | 'unserved'

/** One way in which a pairing can fail. */
export interface PairErrorEntry {
  CODE: number
  /** Group and name, for logs. */
  NAME: string
  KIND: FailureKind
}

/** All errors by way of pairing, with their kinds. Their order decides the codes: add new ones at the end. */
const groups = {
  /** The phone sends out the home Wi-Fi. */
  ESP_PAIR: {
    PairingTimeout: 'unheard',
    SearchDeviceFail: 'unheard',
    GetDeviceIpFail: 'unheard',
    /** The search has ended without any result. */
    SearchDeviceCatch: 'unheard',
    GetDeviceMetaFromDeviceFail: 'silent',
    RegisterDeviceToServerFail: 'unregistered',
    SendInfoDeviceFail: 'silent',
  },
  /** Over the device's own Wi-Fi; `OLD_AP` with older devices, `SOFT_AP` with newer ones, which encrypt. */
  AP_PAIR: { ApPairTimeout: 'late', ScanVelmoHeaderWifiFail: 'notFound', GetDeviceMetaFromServerFail: 'refused' },
  'AP_PAIR.OLD_AP': {
    ConnectToDeviceWifiFail: 'silent',
    GetMetaFromDeviceFail: 'silent',
    SendInfoToDeviceFail: 'silent',
    ConnectHomeWifiFail: 'away',
    RegisterDeviceToServerFail: 'unregistered',
  },
  'AP_PAIR.SOFT_AP': {
    InvalidWifiList: 'notFound',
    ConnectToDeviceWifiFail: 'silent',
    GetMetaFromDeviceFail: 'silent',
    SendInfoToDeviceFail: 'silent',
    ConnectHomeWifiFail: 'away',
    RegisterDeviceToServerFail: 'unregistered',
  },
  BLUE_TOOTH_PAIR: {
    BlueToothPairTimeOut: 'late',
    ScanBlueToothDeviceFail: 'notFound',
    GetMetaFromServerFail: 'refused',
    ConnectBlueToothDeviceFail: 'silent',
    ConnectQXBlueToothDeviceFail: 'silent',
    BlueToothDeviceAuthFail: 'silent',
    BlueToothDeviceConfirmAuthFail: 'silent',
    SearchWifiFail: 'noWifi',
    /** The device has found Wi-Fi networks, but hasn't listed them in time. */
    SearchWifiTimeoutInValue: 'silent',
    /** The device has found no Wi-Fi network in time. */
    SearchWifiTimeoutWithoutValue: 'silent',
    DeviceConnectWifiFail: 'wifi',
    DeviceConnectWifiGetIpFail: 'wifi',
    DeviceConnectWifiNoAp: 'wifi',
    DeviceConnectWifiPwdWrong: 'wifi',
    DeviceConnectWifiTimeout: 'wifi',
    GetMetaFromDeviceFail: 'silent',
    RegisterDeviceToServerFail: 'unregistered',
    SendInfoToDeviceFail: 'silent',
  },
  /** A camera of the app's own maker, over its own Wi-Fi. */
  IOT_AP_PAIR: {
    IOTCameraConnectFail: 'silent',
    IOTCameraPasswordWrong: 'locked',
    IOTCameraGetDeviceMetaFromDeviceFail: 'silent',
    IOTCameraRegisterDeviceToServerFail: 'unregistered',
    IOTCameraSendInfoToDeviceFail: 'silent',
    IOTCameraUpdateDeviceInfoFail: 'silent',
    IOTCameraChangeDeviceNameFail: 'refused',
  },
  /** A camera of the app's own maker, by its typed-in number. */
  IOT_MANUAL_PAIR: {
    IOTCameraConnectTimeout: 'late',
    IOTCameraSearchLanFail: 'notFound',
    IOTCameraPasswordWrong: 'locked',
    IOTCameraGetDeviceMetaFromDeviceFail: 'silent',
    IOTCameraRegisterDeviceToServerFail: 'unregistered',
    IOTCameraSendInfoToDeviceFail: 'silent',
    IOTCameraUpdateDeviceInfoFail: 'silent',
    IOTCameraChangeDeviceNameFail: 'refused',
  },
  VOICE_PAIR: {
    IOTCameraStartVoiceSearchFail: 'notFound',
    IOTCameraConnectTimeout: 'unheard',
    IOTCameraHasBeenAdded: 'others',
    IOTCameraPasswordWrong: 'locked',
    IOTCameraRegisterDeviceToServerFail: 'unregistered',
    IOTCameraSendInfoToDeviceFail: 'silent',
    IOTCameraUpdateDeviceInfoFail: 'silent',
    IOTCameraChangeDeviceNameFail: 'refused',
  },
  YKINFRARED_PAIR: {
    StartYkInfraredPairTaskFail: 'unheard',
    LoginAndBindYKInfraredAccountFail: 'noCloud',
    ActiveDeviceFail: 'refused',
    RegisterDeviceToServerFail: 'unregistered',
    ChangeDeviceNameFail: 'refused',
    YkInfraredConnectTimeout: 'unheard',
  },
  /** A hub that is already in the home's network. */
  'MDNS_PAIR.ZIGBEE': {
    SCAN_TIMEOUT: 'notFound',
    GET_DEVICE_META_FROM_SERVER_FAIL: 'refused',
    GET_DEVICE_META_FROM_DEVICE_FAIL: 'silent',
    SEND_INFO_TO_DEVICE_FAIL: 'silent',
    REGISTER_DEVICE_TO_SERVER_FAIL: 'unregistered',
  },
  SCAN_QR_CODE_PAIR: { PAIR_ERROR: 'refused', DEVICE_INFO_ABNORMAL: 'refused', DEVICE_BELONGS_TO_OTHERS: 'others' },
  /** A camera that reads the home Wi-Fi from a QR code on the phone. */
  IOT_QR_CODE_PAIR: {
    IOTCameraConnectTimeout: 'unheard',
    IOTCameraGetKeyFail: 'refused',
    IOTCameraRegisterDeviceToServerFail: 'unregistered',
  },
  /** A partner's camera. */
  P2P_PAIR: { P2pCameraSearchFail: 'notFound', P2pCameraSearchTimeout: 'unheard' },
} as const satisfies Record<string, Record<string, FailureKind>>

type Groups = typeof groups
type Entries<K extends keyof Groups> = Record<keyof Groups[K], PairErrorEntry>
/** Groups that contain errors only, and no groups. */
type Simple = Exclude<keyof Groups, `${string}.${string}` | 'AP_PAIR'>
type ErrorTable = { [K in Simple]: Entries<K> } & {
  AP_PAIR: Entries<'AP_PAIR'> & { OLD_AP: Entries<'AP_PAIR.OLD_AP'>; SOFT_AP: Entries<'AP_PAIR.SOFT_AP'> }
  MDNS_PAIR: { ZIGBEE: Entries<'MDNS_PAIR.ZIGBEE'> }
}

/** Makes the table of errors with their codes, such as `table.AP_PAIR.OLD_AP.ConnectHomeWifiFail`. */
function createTable(): ErrorTable {
  const table: Record<string, any> = {}
  for (const [place, [path, kinds]] of Object.entries(groups).entries()) {
    const [group, part] = path.split('.') as [string, string?]
    const entries = Object.entries(kinds).map(([name, KIND], index) => {
      const entry: PairErrorEntry = { CODE: 2000 + 100 * (place + 1) + index + 1, NAME: `${path}.${name}`, KIND }
      return [name, entry]
    })
    const own = (table[group] ??= {})
    Object.assign(part ? (own[part] ??= {}) : own, Object.fromEntries(entries))
  }
  return table as ErrorTable
}
const errors = createTable()

/** Error codes with which the cloud refuses a device. `DESC` says why, in Chinese; nobody sees it. */
const refusals = {
  WIFI_DEVICE: {
    /** Despite its name: the device is in another account. */
    DEVICE_INFO_UN_EXIST: { CODE: 30011, DESC: '设备已被绑定' },
    DEVICE_INFO_ERROR_1: { CODE: 30012, DESC: '设备出厂信息错误' },
    DEVICE_INFO_ERROR_2: { CODE: 30013, DESC: '设备出厂信息错误' },
    CHIP_ID_ERROR: { CODE: 30014, DESC: '设备芯片编号错误' },
    DEVICE_SECRET_KEY_ERROR: { CODE: 30015, DESC: '设备密钥错误' },
    APP_ID_UN_EXIST: { CODE: 30016, DESC: '应用编号没有配置' },
    /** This app may not add the device. */
    REJECT_PAIR: { CODE: 30017, DESC: '该应用编号不允许添加设备' },
  },
  /** Devices with a SIM card. */
  GSM_DEVICE: {
    /** The region's cloud couldn't tell the central one. */
    SEND_NOTIFY_MESSAGE_TO_SERVER_ERROR: { CODE: 30003, DESC: '通知全球中心失败' },
    GSM_HAS_ADDED: { CODE: 30007, DESC: '设备已被他人添加' },
    DEVICE_FACTORY_INFO_UN_EXIST: { CODE: 30011, DESC: '设备出厂信息不存在' },
    DEVICE_FACTORY_INFO_ERROR_1: { CODE: 30012, DESC: '设备出厂信息错误' },
    DEVICE_FACTORY_INFO_ERROR_2: { CODE: 30013, DESC: '设备出厂信息错误' },
  },
  THIRD_PARTY_DEVICE: {
    MEARI_CAMERA_HAS_ADDED: { CODE: 30004, DESC: '摄像头已被添加' },
    IOT_CAMERA_HAS_ADDED: { CODE: 30005, DESC: '摄像头已被添加' },
    IOT_MODEL_INFO_UN_EXIST: { CODE: 30006, DESC: '摄像头型号信息不存在' },
  },
} as const

/** Error code if no usable answer came. */
const HTTP_FAIL_CODE = 6000
/** The cloud's error codes for a device that is in another account. */
const ownedByOthers: readonly number[] = [
  refusals.WIFI_DEVICE.DEVICE_INFO_UN_EXIST.CODE,
  refusals.GSM_DEVICE.GSM_HAS_ADDED.CODE,
  refusals.THIRD_PARTY_DEVICE.MEARI_CAMERA_HAS_ADDED.CODE,
  refusals.THIRD_PARTY_DEVICE.IOT_CAMERA_HAS_ADDED.CODE,
  408,
  409,
]

/** The kind of a failure. For a request to the cloud, `code` of its answer decides. */
export function getFailureKind({ KIND }: Pick<PairErrorEntry, 'KIND'>, code: number): FailureKind {
  if (KIND !== 'refused' && KIND !== 'unregistered') return KIND
  if (code === HTTP_FAIL_CODE) return 'noCloud'
  return KIND === 'unregistered' && ownedByOthers.includes(code) ? 'others' : 'refused'
}

/** The errors of the app and of the cloud while a device is added. */
export const PairErrorCode = {
  HTTP_FAIL_CODE,
  /** The table of the app's errors. */
  getErrorCode: (): ErrorTable => errors,
  /** The codes with which the cloud refuses a device. */
  getRegionErrorCode: () => refusals,
}
