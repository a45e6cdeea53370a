/** One way in which a pairing can fail. */
export interface PairErrorEntry {
  CODE: number
  /** Group and name, for logs and for the texts that explain it. */
  NAME: string
}

/** A number follows from the place: new entries and groups come last. */
const groups = {
  ESP_PAIR:
    'PairingTimeout SearchDeviceFail GetDeviceIpFail SearchDeviceCatch GetDeviceMetaFromDeviceFail RegisterDeviceToServerFail SendInfoDeviceFail',
  AP_PAIR: 'ApPairTimeout ScanVelmoHeaderWifiFail GetDeviceMetaFromServerFail',
  'AP_PAIR.OLD_AP':
    'ConnectToDeviceWifiFail GetMetaFromDeviceFail SendInfoToDeviceFail ConnectHomeWifiFail RegisterDeviceToServerFail',
  'AP_PAIR.SOFT_AP':
    'InvalidWifiList ConnectToDeviceWifiFail GetMetaFromDeviceFail SendInfoToDeviceFail ConnectHomeWifiFail RegisterDeviceToServerFail',
  BLUE_TOOTH_PAIR:
    'BlueToothPairTimeOut ScanBlueToothDeviceFail GetMetaFromServerFail ConnectBlueToothDeviceFail ConnectQXBlueToothDeviceFail BlueToothDeviceAuthFail BlueToothDeviceConfirmAuthFail SearchWifiFail SearchWifiTimeoutInValue SearchWifiTimeoutWithoutValue DeviceConnectWifiFail DeviceConnectWifiGetIpFail DeviceConnectWifiNoAp DeviceConnectWifiPwdWrong DeviceConnectWifiTimeout GetMetaFromDeviceFail RegisterDeviceToServerFail SendInfoToDeviceFail',
  IOT_AP_PAIR:
    'IOTCameraConnectFail IOTCameraPasswordWrong IOTCameraGetDeviceMetaFromDeviceFail IOTCameraRegisterDeviceToServerFail IOTCameraSendInfoToDeviceFail IOTCameraUpdateDeviceInfoFail IOTCameraChangeDeviceNameFail',
  IOT_MANUAL_PAIR:
    'IOTCameraConnectTimeout IOTCameraSearchLanFail IOTCameraPasswordWrong IOTCameraGetDeviceMetaFromDeviceFail IOTCameraRegisterDeviceToServerFail IOTCameraSendInfoToDeviceFail IOTCameraUpdateDeviceInfoFail IOTCameraChangeDeviceNameFail',
  VOICE_PAIR:
    'IOTCameraStartVoiceSearchFail IOTCameraConnectTimeout IOTCameraHasBeenAdded IOTCameraPasswordWrong IOTCameraRegisterDeviceToServerFail IOTCameraSendInfoToDeviceFail IOTCameraUpdateDeviceInfoFail IOTCameraChangeDeviceNameFail',
  YKINFRARED_PAIR:
    'StartYkInfraredPairTaskFail LoginAndBindYKInfraredAccountFail ActiveDeviceFail RegisterDeviceToServerFail ChangeDeviceNameFail YkInfraredConnectTimeout',
  'MDNS_PAIR.ZIGBEE':
    'SCAN_TIMEOUT GET_DEVICE_META_FROM_SERVER_FAIL GET_DEVICE_META_FROM_DEVICE_FAIL SEND_INFO_TO_DEVICE_FAIL REGISTER_DEVICE_TO_SERVER_FAIL',
  SCAN_QR_CODE_PAIR: 'PAIR_ERROR DEVICE_INFO_ABNORMAL DEVICE_BELONGS_TO_OTHERS',
} as const

type Groups = typeof groups
type Words<T extends string> = T extends `${infer First} ${infer Rest}` ? First | Words<Rest> : T
type Entries<K extends keyof Groups> = Record<Words<Groups[K]>, PairErrorEntry>
type Simple = Exclude<keyof Groups, `${string}.${string}` | 'AP_PAIR'>
type ErrorTable = { [K in Simple]: Entries<K> } & {
  AP_PAIR: Entries<'AP_PAIR'> & { OLD_AP: Entries<'AP_PAIR.OLD_AP'>; SOFT_AP: Entries<'AP_PAIR.SOFT_AP'> }
  MDNS_PAIR: { ZIGBEE: Entries<'MDNS_PAIR.ZIGBEE'> }
}

function createTable(): ErrorTable {
  const table: Record<string, any> = {}
  for (const [place, [path, names]] of Object.entries(groups).entries()) {
    const [group, part] = path.split('.') as [string, string?]
    const entries = names
      .split(' ')
      .map((name, index) => [name, { CODE: 2000 + 100 * (place + 1) + index + 1, NAME: `${path}.${name}` }])
    const own = (table[group] ??= {})
    Object.assign(part ? (own[part] ??= {}) : own, Object.fromEntries(entries))
  }
  return table as ErrorTable
}
const errors = createTable()

/** How the cloud refuses a device. */
const refusals = {
  WIFI_DEVICE: {
    DEVICE_INFO_UN_EXIST: { CODE: 30011, DESC: '设备已被绑定' },
    DEVICE_INFO_ERROR_1: { CODE: 30012, DESC: '设备出厂信息错误' },
    DEVICE_INFO_ERROR_2: { CODE: 30013, DESC: '设备出厂信息错误' },
    CHIP_ID_ERROR: { CODE: 30014, DESC: '设备芯片编号错误' },
    DEVICE_SECRET_KEY_ERROR: { CODE: 30015, DESC: '设备密钥错误' },
    APP_ID_UN_EXIST: { CODE: 30016, DESC: '应用编号没有配置' },
    REJECT_PAIR: { CODE: 30017, DESC: '该应用编号不允许添加设备' },
  },
  GSM_DEVICE: {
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

export const PairErrorCode = {
  /** No usable answer came. */
  HTTP_FAIL_CODE: 6000,
  getErrorCode: (): ErrorTable => errors,
  getRegionErrorCode: () => refusals,
}
