import { Permission } from '../../native/permissions'
import { phone } from '../../native/phone'
import { toast } from '../toasts/ToastUtil'
import { PermissionManager } from './PermissionManager'
import { PermissionUtils } from './PermissionUtils'

const picksByItself = 11 // from this iOS on the gallery needs no permission

/**
 * Call it before opening the phone's gallery. Tells the user of a refusal. `isExplained`: the phone's own question has
 * explained enough, so no further message follows.
 */
export async function mayPickFiles(isExplained = false): Promise<boolean> {
  if (phone.isIOS && Number.parseInt(phone.systemVersion, 10) >= picksByItself) return true
  const media = phone.isIOS ? [Permission.ios.PHOTO_LIBRARY] : await PermissionManager.getReadStoragePermission()
  let isSysRequest = false
  let isAllowed: boolean
  if (isExplained) {
    const grants = await PermissionUtils.checkPermissionsWithDialog(media, false, true).finally(
      PermissionUtils.hidePermissionSelfDialog,
    )
    isAllowed = grants.hasAllPermissions
    isSysRequest = grants.isSysRequest
  } else isAllowed = await PermissionUtils.checkPermissions(phone.isIOS ? media : [Permission.android.CAMERA, ...media])
  if (!isAllowed && !isSysRequest) toast('no_permission')
  return isAllowed
}
