import { Permission } from '../../native/permissions'
import { phone } from '../../native/phone'
import { toast } from '../toasts/ToastUtil'
import { PermissionManager } from './PermissionManager'
import { PermissionUtils } from './PermissionUtils'

/** From this iOS version on, the gallery needs no permission. */
const noPermissionSince = 11

/**
 * Whether the app may open the phone's gallery; asks for the permission if needed, and tells the user if it is refused.
 * With `isExplained` it shows why the app needs the permission, and says nothing if the system has just asked.
 */
export async function mayPickFiles(isExplained = false): Promise<boolean> {
  if (phone.isIOS && Number.parseInt(phone.systemVersion, 10) >= noPermissionSince) return true
  const media = phone.isIOS ? [Permission.ios.PHOTO_LIBRARY] : await PermissionManager.getReadStoragePermission()
  let isSysRequest = false
  let isAllowed: boolean
  if (isExplained) {
    const grants = await PermissionUtils.checkPermissionsWithDialog(media, false, true)
    isAllowed = grants.hasAllPermissions
    isSysRequest = grants.isSysRequest
  } else isAllowed = await PermissionUtils.checkPermissions(phone.isIOS ? media : [Permission.android.CAMERA, ...media])
  if (!isAllowed && !isSysRequest) toast('no_permission')
  return isAllowed
}
