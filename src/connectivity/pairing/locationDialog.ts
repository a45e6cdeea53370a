import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n } from '../../core/texts/I18n'
import { AndroidReactModule } from '../../native/general'
import { phone } from '../../native/phone'
import { type DialogOptions, DialogUtil } from '../../ui/dialogs/DialogUtil'
import { PermissionManager } from '../../ui/permissions/PermissionManager'

export const goAppSettings = (): void =>
  phone.isAndroid ? AndroidReactModule.goApplicationPermission() : PermissionManager.jumpToSystemAppSetting()

/** Asks the user to allow the location in the settings. Without it the app can't read the Wi-Fi's name. */
export const showGoSettingDialog = (options: Partial<DialogOptions> = {}) =>
  DialogUtil.createNormalDialog({
    title: I18n.t('AUTH_FOR_LOCATION_SERVICES'),
    desc: `${I18n.t('ALLOW_USE_LOCATION_SERVICE')}\n${I18n.t('TAP_ENABLE_LOCATION_SERVICE')}`,
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('TAP_TO_SETTINGS'),
    confirmCallBack: goAppSettings,
    ...options,
  })

/** Whether the phone is an iPhone that hides its Wi-Fi's name, as it does if only the approximate location is allowed. */
export const hidesWifiName = (): boolean => {
  const { type, currentWifiSSID } = netWorkStore.network
  return phone.isIOS && type === 'wifi' && !currentWifiSSID
}

/** Asks an iPhone's user to allow the precise location, without which the iPhone hides its Wi-Fi's name. */
export const askForPreciseLocation = () =>
  showGoSettingDialog({ title: I18n.t('PRECISE_LOCATION'), desc: I18n.t('PRECISE_LOCATION_TEXT') })
