import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { getMicrophone, Permission } from '../../../native/permissions'
import { phone } from '../../../native/phone'
import { PermissionManager } from '../../../ui/permissions/PermissionManager'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'

const { android, ios } = Permission
const iosPermissions = {
  snapshot: [ios.PHOTO_LIBRARY],
  /** A photo of a recording on the camera's card. */
  recordSnapshot: [ios.PHOTO_LIBRARY_ADD_ONLY],
  videoRecord: [ios.MICROPHONE, ios.PHOTO_LIBRARY],
}
/** What the user wants to do with a camera's picture. */
export type CameraUse = 'talk' | keyof typeof iosPermissions

export const CameraPermissionUtil = {
  /** Asks the user for the permissions that this use of a camera needs. True if they are granted. */
  async requestPermission(use: CameraUse): Promise<boolean> {
    try {
      if (use === 'talk') return await mayTalk()
      const list = phone.isAndroid
        ? [...(await PermissionManager.getReadStoragePermission()), android.RECORD_AUDIO]
        : iosPermissions[use]
      return await PermissionUtils.checkPermissions(list)
    } catch (error) {
      LogUtil.warn('requestPermission error ', nameFailure(error))
      return false
    }
  },
}

/** Asks the user for the microphone. False also if it is blocked: the user would talk, and not be heard. */
export const mayTalk = (): Promise<boolean> => PermissionUtils.checkPermissions([getMicrophone()], true)

/** Asks the user for access to the phone's gallery. True if photos and clips may be saved there. */
export const mayKeepPhotos = async (): Promise<boolean> =>
  phone.isAndroid
    ? PermissionUtils.grantPermissions(await PermissionManager.getReadStoragePermission())
    : CameraPermissionUtil.requestPermission('snapshot')
