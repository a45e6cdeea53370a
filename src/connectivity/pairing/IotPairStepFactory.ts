import { attempt } from '../../core/launch/attempt'
import { LogUtil } from '../../core/log/LogUtil'
import { CommonUtils } from '../../core/util/CommonUtils'
import { CustomCameraModule } from '../../native/cameras'
import { SYConnectManager } from '../cameras/SYConnectManager'
import { addPartnerDevice, attemptStep, forWifi, nameDevice } from './deviceRequests'
import { type PairInfo, PairStepFactory } from './PairTask'
import { joinHome, joinHotspot, leaveHotspot } from './leaveHotspot'
import { PairUtils } from './PairUtils'

const tag = 'IotPairStepFactory '
const infoAttempts = 20
const infoTimeout = 9000
const wifiTimeout = 10_000
/** Timeout for answers of a connected camera, as the page's countdown has ended by then. */
const answerTimeout = 30_000

const { timeoutCall } = CommonUtils

/** Does a step, and logs its name but nothing that it sends, such as a password. Undefined if it fails. */
function doStep<T>(name: string, work: () => T | Promise<T>): Promise<T | undefined> {
  LogUtil.info(tag, name)
  return attempt(tag + name, work)
}

/** Adds one of the maker's own cameras over a direct connection. */
export class IotPairStepFactory extends PairStepFactory {
  /** The steps of adding a camera: each is the name of a method below. */
  static readonly IOT_PAIR_STEP = {
    START_VOICE_SEARCH: 'startVoiceSearch',
    STOP_VOICE_SEARCH: 'stopVoiceSearch',
    CONNECT_TO_DEVICE: 'connectToDevice',
    GET_DEVICE_META_FROM_DEVICE: 'getDeviceMetaFromDevice',
    MUTI_DEVICE_META_FROM_DEVICE: 'mutiGetDeviceMetaFromDevice',
    REGISTER_DEVICE_TO_SERVER: 'registerDeviceToServer',
    SEND_INFO_TO_DEVICE: 'sendInfoToDevice',
    CONNECT_HOME_WIFI: 'connectHomeWiFi',
    CONNECT_TO_DEVICE_WIFI: 'connectToDeviceWifi',
    UPDATE_DEVICE_INFO: 'updateDeviceInfo',
    CHANGE_DEVICE_NAME: 'changeDeviceName',
    START_SEARCH_LAN: 'startSearchLan',
    SEND_WIFI_INFO_TO_DEVICE: 'sendWifiInfoToDevice',
  } as const

  /** Plays the home Wi-Fi as a sound, until a new camera has joined it. Returns that camera's id. */
  startVoiceSearch = ({ ssid, password, didArray }: PairInfo) =>
    doStep('startVoiceSearch', () => CustomCameraModule.voiceSearch(ssid, password, didArray))
  stopVoiceSearch = () =>
    doStep('stopVoiceSearch', () => {
      CustomCameraModule.voiceSearchStop()
      return true
    })
  /** Searches for new cameras on the home network. Found ones come as events. */
  startSearchLan = () => doStep('startSearchLan', () => CustomCameraModule.startSearchLan().then(() => true))

  /** Begins to connect to a camera. The outcome comes as an event. */
  connectToDevice = ({ thirdPartyDeviceId, oldPwd }: PairInfo) =>
    doStep('connectToDevice', () => {
      SYConnectManager.connect({ did: thirdPartyDeviceId, passwd: oldPwd })
      return true
    })
  getDeviceMetaFromDevice = ({ thirdPartyDeviceId }: PairInfo) =>
    doStep('getDeviceMetaFromDevice', () =>
      timeoutCall(CustomCameraModule.requestCameraInfo, answerTimeout, thirdPartyDeviceId),
    )

  /** Reads the camera's identity with many tries, as a camera that changes its network doesn't answer for a while. */
  async mutiGetDeviceMetaFromDevice({ thirdPartyDeviceId }: PairInfo) {
    for (let count = 0; count < infoAttempts; count++) {
      if (this.end) return false
      try {
        const info = await timeoutCall(CustomCameraModule.requestCameraInfo, infoTimeout, thirdPartyDeviceId)
        if (info) return info
        await PairUtils.sleep(forWifi.pause)
      } catch (error) {
        LogUtil.info(tag, 'mutiGetDeviceMetaFromDevice ', (error as Error)?.message)
      }
    }
    return undefined
  }

  async sendWifiInfoToDevice({ thirdPartyDeviceId, ssid, password }: PairInfo): Promise<{ error: number }> {
    LogUtil.info(tag, 'sendWifiInfoToDevice')
    const answer = await timeoutCall(CustomCameraModule.setWifi, wifiTimeout, thirdPartyDeviceId, { ssid, password })
    return { error: parseInt(String(answer), 10) }
  }
  registerDeviceToServer = ({ type, accessToken, partnerDevice }: PairInfo) =>
    addPartnerDevice({ type, accessToken, partnerDevice })
  /** Tells the camera its id, its owner's account and the address of its cloud. */
  sendInfoToDevice = ({ thirdPartyDeviceId, deviceid, apikey, deviceServerip, deviceServerport }: PairInfo) =>
    doStep('sendInfoToDevice', () =>
      timeoutCall(
        CustomCameraModule.sendCameraParams,
        answerTimeout,
        thirdPartyDeviceId,
        deviceid,
        apikey,
        deviceServerip,
        deviceServerport,
      ),
    )
  /** Replaces the password of new cameras by the one that the cloud has chosen. */
  updateDeviceInfo = ({ thirdPartyDeviceId, oldPwd, newPwd }: PairInfo) =>
    doStep('updateDeviceInfo', () => {
      if (!newPwd) throw new Error('no new password: the camera would be locked')
      return timeoutCall(CustomCameraModule.updateCameraPwd, answerTimeout, thirdPartyDeviceId, oldPwd, newPwd)
    })
  changeDeviceName = nameDevice

  connectHomeWiFi = (pairInfo: PairInfo) => attemptStep(this, forWifi, () => joinHome(pairInfo))
  connectToDeviceWifi = (pairInfo: PairInfo) => attemptStep(this, forWifi, () => joinHotspot(pairInfo))

  /** Ends the search for cameras, and brings the phone back from a camera's own Wi-Fi. */
  override stopPairTask(pairInfo?: PairInfo): void {
    super.stopPairTask()
    void this.stopVoiceSearch()
    leaveHotspot(pairInfo)
  }
}
