import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { getMicrophone, Permission } from '../../../native/permissions'
import { phone } from '../../../native/phone'
import { PermissionManager } from '../../../ui/permissions/PermissionManager'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'

const { android, ios } = Permission
const onIOS = {
  talk: [ios.MICROPHONE],
  snapshot: [ios.PHOTO_LIBRARY],
  videoRecord: [ios.MICROPHONE, ios.PHOTO_LIBRARY],
}
export type CameraUse = keyof typeof onIOS

export const CameraPermissionUtil = {
  /** True when the phone lets the app do this with a camera. */
  async requestPermission(use: CameraUse): Promise<boolean> {
    try {
      const list = phone.isAndroid
        ? [...(await PermissionManager.getReadStoragePermission()), android.RECORD_AUDIO]
        : onIOS[use]
      return await PermissionUtils.checkPermissions(list)
    } catch (error) {
      LogUtil.warn('requestPermission error ', nameFailure(error))
      return false
    }
  },
}

/** For calls that need the microphone alone. */
export const mayTalk = (): Promise<boolean> => PermissionUtils.checkPermissions([getMicrophone()], true)

/** For photos and clips that go into the phone's gallery. */
export const mayKeepPhotos = async (): Promise<boolean> =>
  phone.isAndroid
    ? PermissionUtils.grantPermissions(await PermissionManager.getReadStoragePermission())
    : CameraPermissionUtil.requestPermission('snapshot')
