import { checkWifi, findFaults, type WifiEntry } from '../../../connectivity/pairing/checkWifi'
import { askForPreciseLocation, hidesWifiName, showGoSettingDialog } from '../../../connectivity/pairing/locationDialog'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

/** Asks for the permissions with which the app can read the name of the phone's Wi-Fi. */
async function mayKnowNetwork(): Promise<boolean> {
  if (phone.isIOS) return PairCheckUtil.grantLocationAuth()
  if ((await PairCheckUtil.checkLocationAuth()) && (await PairCheckUtil.checkLocationService())) return true
  const { hasAuth } = await PairCheckUtil.grantLocationAuthWithDialog()
  return hasAuth && PairCheckUtil.grantLocationService()
}

/**
 * Opens the phone's Wi-Fi settings; the page then shows the network that the phone has joined. If the app isn't allowed to read
 * that network's name, asks for the location permission instead.
 */
export async function chooseNetwork(): Promise<void> {
  if (!(await mayKnowNetwork())) return void showGoSettingDialog()
  await netWorkStore.getCurrentWifiInfo()
  if (hidesWifiName()) return void askForPreciseLocation()
  PairCheckUtil.goSetting()
}

/** Whether a Wi-Fi belongs to a device that is being set up. */
export const isOfDevice = (ssid: string): boolean =>
  PairCheckUtil.isVelmoWiFiSSID(ssid) || PairCheckUtil.isHAPORNXWiFiSSID(ssid)

/** Calls `goOn` if devices can join the network. Otherwise a dialog says what is wrong with it. */
export function checkNetwork(entry: WifiEntry, goOn: () => void): void {
  if (isOfDevice(entry.ssid)) return
  const [fault] = findFaults(entry, PAIR_TYPE.FAST_MODE)
  if (fault !== 'SSID_CONTAIN_5G') return checkWifi(entry, PAIR_TYPE.FAST_MODE, goOn)
  DialogUtil.createNormalDialog({
    desc: I18n.t('ONLY_SUPPORT_2400HZ'),
    confirmText: I18n.t('GO_CHANGE'),
    confirmCallBack: () => void chooseNetwork(),
    cancelText: I18n.t('CONTINUE'),
    cancelCallBack: () => checkWifi(entry, PAIR_TYPE.FAST_MODE, goOn, { isListed: true }),
  })
}
