import { askForPreciseLocation, hidesWifiName, showGoSettingDialog } from '../../connectivity/pairing/locationDialog'
import { PairCheckUtil } from '../../connectivity/pairing/PairCheckUtil'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { Permission, PermissionsModule } from '../../native/permissions'
import { phone } from '../../native/phone'
import { I18n } from '../../core/texts/I18n'
import { WifiInfoModule } from '../../native/wifi'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { PermissionManager } from '../../ui/permissions/PermissionManager'

/** The last iOS version that gives every app the Wi-Fi's name. */
const lastOpenSystem = 12
/** Whether the phone gives every app the Wi-Fi's name, without a permission. */
export const isWifiNamePublic = (): boolean => phone.isIOS && parseInt(phone.systemVersion, 10) <= lastOpenSystem

/** Asks an iPhone's user for access to devices in the local network. After a refusal a dialog leads to the settings. */
export async function askForLocalNetwork(): Promise<void> {
  if (!phone.isIOS || (await WifiInfoModule.checkLocalNetworkPrivacy())) return
  DialogUtil.createNormalDialog({
    title: I18n.t('LOCAL_NETWORK_TIP'),
    desc: I18n.t('LOCAL_NETWORK_TIP_TEXT'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('TO_SETTINGS'),
    confirmCallBack: () => PermissionManager.jumpToSystemAppSetting(),
  })
}

/** Whether the user was asked for the location already: the app offers its settings only once. */
export interface Asked {
  location: boolean
}

/** Whether the app may know the Wi-Fi's name and, on Android, the networks nearby. */
export const mayKnowWifi = async (): Promise<boolean> =>
  isWifiNamePublic() ||
  ((await PairCheckUtil.checkLocationAuth()) && (phone.isIOS || (await PairCheckUtil.checkLocationService())))

/** Asks an Android phone's user for the location, with which the app may read the Wi-Fi's name. */
async function askAndroid(asked: Asked): Promise<boolean> {
  if (await mayKnowWifi()) return true
  const { hasAuth, isSysRequest } = await PairCheckUtil.grantLocationAuthWithDialog()
  asked.location ||= isSysRequest
  return (await PairCheckUtil.grantLocationService()) && hasAuth
}

/** Asks an iPhone's user for the location, with which the app may read the Wi-Fi's name. */
export async function askIPhone(): Promise<boolean> {
  const permission = Permission.ios.LOCATION_WHEN_IN_USE
  const held = await PermissionsModule.check(permission)
  return (held === 'denied' ? await PermissionsModule.request(permission) : held) === 'granted'
}

/** Asks for the permission to read the Wi-Fi's name. Returns whether the app has it; if not, a dialog leads to the settings. */
export async function checkLocation(asked: Asked): Promise<boolean> {
  if (isWifiNamePublic()) return true
  const isAllowed = await (phone.isAndroid ? askAndroid(asked) : askIPhone())
  if (isAllowed) await netWorkStore.getCurrentWifiInfo()
  else if (!asked.location) {
    asked.location = true // otherwise the dialog would cover the password that the user has come back to correct
    showGoSettingDialog()
  }
  return isAllowed
}

/** Helps the user to let the app know the Wi-Fi's name and, on Android, the networks nearby. */
export async function allowWifiName(): Promise<void> {
  if ((await checkLocation({ location: false })) && hidesWifiName()) askForPreciseLocation()
}
