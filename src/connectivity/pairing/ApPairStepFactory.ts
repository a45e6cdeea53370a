import { attemptStep, forWifi, readIdentity, registerDevice, sendWifi } from './deviceRequests'
import { PairHttpUtil } from './PairHttpUtil'
import { type PairInfo, PairStepFactory } from './PairTask'
import { joinHome, joinHotspot, leaveHotspot } from './leaveHotspot'
import { PairUtils } from './PairUtils'

/** Adds a device over the Wi-Fi network that it opens itself. */
export class ApPairStepFactory extends PairStepFactory {
  /** The steps of adding a device: each is the name of a method below. */
  static readonly AP_STEP = {
    SCAN_VELMO_HEADER_WIFI: 'scanVelmoHeaderWifi',
    GET_DEVICE_META_FROM_SERVER: 'getDeviceMetaFromServe',
    CONNECT_TO_DEVICE_WIFI: 'connectToDeviceWifi',
    GET_DEVICE_META_FROM_DEVICE: 'getDeviceMetaFromDevice',
    SEND_INFO_TO_DEVICE: 'sendInfoToDevice',
    CONNECT_HOME_WIFI: 'connectHomeWiFi',
    REGISTER_DEVICE_TO_SERVER: 'registerDeviceToServer',
  } as const

  /** Joins a device's network without a `PairTask`. `stopPairTask` of the factory ends it. */
  static getConnectToDeviceWifi = (pairInfo: PairInfo, factory = new ApPairStepFactory()): Promise<boolean> =>
    factory.connectToDeviceWifi(pairInfo)

  /** Waits until the phone finds the Wi-Fi network of a new device. Resolves with its name. */
  scanVelmoHeaderWifi = (): Promise<string | false> =>
    attemptStep(
      this,
      { maxTries: 60, pause: 1000 },
      async () => (await PairUtils.scanVelmoHeaderWifiSSID(false)) || false,
    )

  /** Reads the device's factory record from the cloud. */
  getDeviceMetaFromServe = ({ deviceid }: PairInfo) => PairHttpUtil.getDeviceFBInfo(deviceid)

  connectToDeviceWifi = (pairInfo: PairInfo): Promise<boolean> =>
    attemptStep(this, forWifi, () => joinHotspot(pairInfo))

  /** Reads the device's id and key from the device. */
  getDeviceMetaFromDevice = (pairInfo: PairInfo) => readIdentity(this, pairInfo)

  /** Sends the device the home Wi-Fi and the address of its cloud. */
  sendInfoToDevice(pairInfo: PairInfo) {
    const { pairMode, iv, secretKey } = pairInfo
    if (pairMode !== PairUtils.PAIR_MODE_SOFT_AP) return sendWifi(this, pairInfo)
    // without the device's key the Wi-Fi password would travel in plain text
    if (!secretKey) return Promise.resolve(false as const)
    return sendWifi(this, pairInfo, (body) => ({
      data: PairUtils.encryptionData({ iv, key: secretKey, data: JSON.stringify(body) }),
    }))
  }

  connectHomeWiFi = (pairInfo: PairInfo): Promise<boolean> => attemptStep(this, forWifi, () => joinHome(pairInfo))

  /** Adds the device to the user's account. */
  registerDeviceToServer = (pairInfo: PairInfo) => registerDevice(this, pairInfo)

  /** Stops all steps, and returns the phone to the Wi-Fi that it had before. */
  override stopPairTask(pairInfo?: PairInfo): void {
    super.stopPairTask()
    leaveHotspot(pairInfo)
  }
}
