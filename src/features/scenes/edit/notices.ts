import { I18n } from '../../../core/texts/I18n'
import { PermissionsModule } from '../../../native/permissions'
import { phone } from '../../../native/phone'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { PermissionManager } from '../../../ui/permissions/PermissionManager'

/** Whether the phone shows notices. Asks for the permission; if it was refused before, a dialog offers the settings. */
export async function mayShowNotices(): Promise<boolean> {
  if (phone.isAndroid && (await PermissionManager.getSystemNotificationPermission())) return true
  if ((await PermissionsModule.requestNotifications()) === 'granted') return true
  DialogUtil.createNormalDialog({
    desc: I18n.t('OPEN_PERMISSION_TIPS'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('TO_SETTINGS'),
    confirmCallBack: () => PermissionManager.jumpToSystemAppSetting(),
  })
  return false
}
