import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { RNMeariKit } from '../../native/cameras'

const tag = 'Mearikit '
type Kit = typeof RNMeariKit
type Operation = Exclude<keyof Kit, 'initMeariSDK'>

/**
 * Makes a function that calls an operation of the partner's software kit and logs how it ends, without the error's message,
 * as that may quote a password.
 */
const createCall =
  <O extends Operation>(operation: O) =>
  async (...args: Parameters<Kit[O]>): Promise<Awaited<ReturnType<Kit[O]>>> => {
    try {
      const answer = await (RNMeariKit[operation] as (...all: unknown[]) => any)(...args)
      LogUtil.info(tag, operation, ' done')
      return answer
    } catch (error) {
      LogUtil.warn(tag, operation, ' ', nameFailure(error))
      throw error
    }
  }
/** Like `createCall`, but the function resolves with undefined if the operation fails. */
const createSafeCall = <O extends Operation>(operation: O) => {
  const call = createCall(operation)
  return (...args: Parameters<Kit[O]>) => call(...args).catch(() => undefined)
}

const setPirStatus = createCall('setCameraPirStatus')

/** The operations of a partner's software kit (SDK), for cameras that use the partner's own cloud. */
export const Mearikit = {
  loginWithUID: createSafeCall('loginWithUID'),
  logout: createSafeCall('logout'),
  stopSearchCamera: (): void => void createSafeCall('stopSearchCamera')(),
  /** Sends the home Wi-Fi to new cameras. */
  startSearchCamera: createCall('startSearchCamera'),
  /** No page uses it. */
  setLoginMsg: createCall('setLoginMsg'),
  addCamera: createCall('addCamera'),
  getDeviceList: createCall('loadAllDeviveByUser'),
  /** Makes the picture of the code from which a new camera reads the home Wi-Fi. */
  createQRCode: createCall('getQrCodeImage'),
  /** Waits for a camera that reads the code of `createQRCode`. */
  startSearchQrDevice: createCall('startSearchQrDevice'),
  /** The recordings that a camera has made of movements. */
  getAlarmList: createCall('getAlarmList'),
  deleteAlarms: createCall('deleteAlarmMsg'),
  getDeviceSettingParams: createCall('getDeviceSettingParams'),
  /** No page uses it. */
  setDefence: createCall('setDefence'),
  deleteMeariDevice: createCall('deleteMeariDevice'),
  /** Changes the settings of the motion sensor (PIR) of a doorbell with a battery. */
  setBellPirStatus: createCall('setBellPirStatus'),
  /** Opens the lock that holds a doorbell's battery. */
  closeBatteryLock: createCall('closeBatteryLock'),
  /** Changes the settings of the motion sensor of all other cameras. */
  setCameraPirStatus(...settings: Parameters<Kit['setCameraPirStatus']>) {
    LogUtil.info(tag, 'setCameraPirStatus ', settings.join(' '))
    return setPirStatus(...settings)
  },
  setMirrorStatus: createCall('setMirrorStatus'),
  changedMeariName: createCall('changedMeariName'),
  /** Starts the kit, in builds that need this. */
  initMeariSDK: (): void => void ('initMeariSDK' in RNMeariKit && RNMeariKit.initMeariSDK?.()),
}
