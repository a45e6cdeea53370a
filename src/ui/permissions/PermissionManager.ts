import { PermissionManagerModule } from '../../native/general'
import { Permission } from '../../native/permissions'
import { phone } from '../../native/phone'
import { answerOf } from '../../native/registry'

const { android } = Permission
/** From this API level on, Android has a permission for each kind of media. */
const separateMediaLevel = 33

/** Opens the phone's settings for the app, and reads what they allow. */
export const PermissionManager = {
  /** Opens the app's page in the phone's settings, with its permissions. */
  jumpToSystemAppSetting: (): void => PermissionManagerModule.jumpToSystemAppSetting(),
  /** Opens the phone's page with information about the app. */
  jumpToSystemAppInfo: (): void => PermissionManagerModule.jumpToSystemAppInfo(),
  getSystemNotificationPermission: (): Promise<boolean> =>
    answerOf((callback) => PermissionManagerModule.getSystemNotificationPermission(callback)),
  /** Whether the app may open pages while it is in the background. */
  judgeBackgroundStartPermission: (): Promise<boolean> => PermissionManagerModule.judgeBackgroundStartPermission(),
  /** The permissions that a feature with pictures or videos needs. */
  async getReadStoragePermission(): Promise<string[]> {
    if (phone.isIOS) return []
    return phone.apiLevel >= separateMediaLevel
      ? [android.READ_MEDIA_IMAGES, android.READ_MEDIA_AUDIO, android.READ_MEDIA_VIDEO]
      : [android.READ_EXTERNAL_STORAGE, android.WRITE_EXTERNAL_STORAGE]
  },
}
