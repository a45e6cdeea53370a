import { I18n } from '../../../core/texts/I18n'
import { getMicrophone } from '../../../native/permissions'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { PermissionManager } from '../../../ui/permissions/PermissionManager'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'

/** Whether the app may use the microphone. Asks the user if necessary; after a refusal it offers the phone's settings. */
export async function mayListen(): Promise<boolean> {
  const { hasAllPermissions } = await PermissionUtils.checkPermissionsWithDialog([getMicrophone()], true)
  if (hasAllPermissions) return true
  DialogUtil.createWarnDialog({
    title: I18n.t('MICROPHONE_PERMISSION'),
    confirmText: I18n.t('GO_SETTING'),
    cancelText: I18n.t('CANCEL'),
    confirmCallBack: () => PermissionManager.jumpToSystemAppSetting(),
  })
  return false
}
