import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { RNMeariKit } from '../../native/cameras'

const tag = 'Mearikit '
type Kit = typeof RNMeariKit
type Operation = Exclude<keyof Kit, 'initMeariSDK'>

/** Calls an operation of the kit and logs how it ends, without the error's message, as that may quote a password. */
const passesOn =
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
/** Like `passesOn`, but resolves with undefined if the operation fails. */
const swallows = <O extends Operation>(operation: O) => {
  const call = passesOn(operation)
  return (...args: Parameters<Kit[O]>) => call(...args).catch(() => undefined)
}

const setPirStatus = passesOn('setCameraPirStatus')

/** The kit for a partner's cameras, which use the partner's own cloud. */
export const Mearikit = {
  loginWithUID: swallows('loginWithUID'),
  logout: swallows('logout'),
  stopSearchCamera: (): void => void swallows('stopSearchCamera')(),
  startSearchCamera: passesOn('startSearchCamera'),
  setLoginMsg: passesOn('setLoginMsg'),
  addCamera: passesOn('addCamera'),
  getDeviceList: passesOn('loadAllDeviveByUser'),
  createQRCode: passesOn('getQrCodeImage'),
  startSearchQrDevice: passesOn('startSearchQrDevice'),
  getAlarmList: passesOn('getAlarmList'),
  deleteAlarms: passesOn('deleteAlarmMsg'),
  getDeviceSettingParams: passesOn('getDeviceSettingParams'),
  setDefence: passesOn('setDefence'),
  deleteMeariDevice: passesOn('deleteMeariDevice'),
  setBellPirStatus: passesOn('setBellPirStatus'),
  closeBatteryLock: passesOn('closeBatteryLock'),
  setCameraPirStatus(...settings: Parameters<Kit['setCameraPirStatus']>) {
    LogUtil.info(tag, 'setCameraPirStatus ', settings.join(' '))
    return setPirStatus(...settings)
  },
  setMirrorStatus: passesOn('setMirrorStatus'),
  changedMeariName: passesOn('changedMeariName'),
  /** Not every build of the kit needs it. */
  initMeariSDK: (): void => void ('initMeariSDK' in RNMeariKit && RNMeariKit.initMeariSDK?.()),
}
