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
  startSearchCamera: createCall('startSearchCamera'),
  setLoginMsg: createCall('setLoginMsg'),
  addCamera: createCall('addCamera'),
  getDeviceList: createCall('loadAllDeviveByUser'),
  createQRCode: createCall('getQrCodeImage'),
  startSearchQrDevice: createCall('startSearchQrDevice'),
  getAlarmList: createCall('getAlarmList'),
  deleteAlarms: createCall('deleteAlarmMsg'),
  getDeviceSettingParams: createCall('getDeviceSettingParams'),
  setDefence: createCall('setDefence'),
  deleteMeariDevice: createCall('deleteMeariDevice'),
  setBellPirStatus: createCall('setBellPirStatus'),
  closeBatteryLock: createCall('closeBatteryLock'),
  /** Changes the settings of a camera's motion sensor (PIR). */
  setCameraPirStatus(...settings: Parameters<Kit['setCameraPirStatus']>) {
    LogUtil.info(tag, 'setCameraPirStatus ', settings.join(' '))
    return setPirStatus(...settings)
  },
  setMirrorStatus: createCall('setMirrorStatus'),
  changedMeariName: createCall('changedMeariName'),
  /** Starts the kit, in builds that need this. */
  initMeariSDK: (): void => void ('initMeariSDK' in RNMeariKit && RNMeariKit.initMeariSDK?.()),
}
