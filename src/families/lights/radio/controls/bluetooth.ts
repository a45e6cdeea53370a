import { PairCheckUtil } from '../../../../connectivity/pairing/PairCheckUtil'
import { PairUtils } from '../../../../connectivity/pairing/PairUtils'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { AndroidReactModule } from '../../../../native/general'
import { phone } from '../../../../native/phone'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { PermissionManager } from '../../../../ui/permissions/PermissionManager'

let isOpen = false
/** Offers to open the phone's settings. Only one such question is shown at a time. */
async function askForSettings(title: TextKey, confirmText: TextKey): Promise<void> {
  if (isOpen) return
  isOpen = true
  const options = { title: I18n.t(title), confirmText: I18n.t(confirmText), cancelText: I18n.t('CANCEL') }
  const goes = await DialogUtil.askWarnDialog(options).finally(() => (isOpen = false))
  if (!goes) return
  if (phone.isAndroid) AndroidReactModule.goApplicationPermission()
  else PermissionManager.jumpToSystemAppSetting()
}

/** Tells the user if an iPhone may not use Bluetooth: it then drops advertisements without an error. */
export async function checkBlueToothState(): Promise<void> {
  if (phone.isIOS && !(await PairUtils.checkHasBlueToothAuth()))
    await askForSettings('LEAK_BLUE_TOOTH_PERMISSION', 'GO_SETTING')
}

/** Whether the phone may send and receive advertisements; after a refusal the settings are offered. */
export async function mayPair(): Promise<boolean> {
  // Android needs the location permission to receive advertisements, but not to send them.
  if (phone.isAndroid && !(await PairCheckUtil.checkLocationAuth())) await PairCheckUtil.grantLocationAuth()
  if (await PairCheckUtil.grantBlePermission()) return true
  void askForSettings('GRANT_BLE_PERMISSION', 'TAP_TO_SETTINGS')
  return false
}
