import { goAppSettings } from '../../../connectivity/pairing/locationDialog'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { I18n } from '../../../core/texts/I18n'
import { Permission, PermissionsModule } from '../../../native/permissions'
import { phone } from '../../../native/phone'
import { homeStore } from '../../../things/model/HomeStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Plus, ScanLine } from '../../../ui/icons'
import type { DropDownItem } from '../../../ui/lists/createDropDownList'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'
import { toast } from '../../../ui/toasts/ToastUtil'

const pairing = 'FastPairingChooseWifiScreen'
const introduction = 'FusePairBootPageScreen'
const scanner = 'ScanQrCodeScreen'
/** Android's API level since which apps can't join a Wi-Fi network for the user. */
const androidQ = 29
/** Params for a search that tries all ways at once. */
const everyWayAtOnce = { pairType: 18, fromLab: true, showMorePairingOptions: true }

/** Begins to add a device. The first time an introduction is shown. */
export async function goAddDevice(navigation: ScreenNavigation): Promise<void> {
  const key = `${currentUserStore.apikey}_${StorageKeys.FUSE_PAIR_BOOT_PAGE_STATE}`
  if (!hasRoute(introduction) || (await DataStorageUtils.get<boolean>(key)))
    return navigation.navigate(pairing, everyWayAtOnce)
  navigation.navigate(introduction)
  void DataStorageUtils.save(key, true).catch(() => undefined) // on a full phone it comes again
}

/** Whether the app may use the camera. Asks for it, but not again if the user has just refused in the system's dialog. */
async function mayScan(): Promise<boolean> {
  if (phone.isIOS) return (await PermissionsModule.request(Permission.ios.CAMERA)) === 'granted' || showCameraIsNeeded()
  const { _hasAllPermission, _isSysRequest } = await PermissionUtils.grantPermissionWithDialog(
    Permission.android.CAMERA,
  )
  return _hasAllPermission || (!_isSysRequest && showCameraIsNeeded())
}
function showCameraIsNeeded(): false {
  DialogUtil.createWarnDialog({
    title: I18n.t('LEAK_CAMERA_PERMISSION'),
    confirmText: I18n.t('GO_SETTING'),
    cancelText: I18n.t('CANCEL'),
    confirmCallBack: goAppSettings,
  })
  return false
}

/** Opens the scanner for devices' codes, once the app may use the camera. */
export async function goScanQrCodePair(navigation: ScreenNavigation): Promise<void> {
  const event = phone.isAndroid && phone.apiLevel >= androidQ ? 'ANDROID_Q_UPPER_SCAN_CODE_PAIR' : 'SCAN_CODE_PAIR'
  StatisticsUtil.onSubmitStatisticsEvent(event, 'SCREEN_NAME', scanner)
  if (await mayScan()) navigation.navigate(scanner, { goBackKey: 'HomePageScreen', fromHomePage: true })
}

/** The ways to add a device that this build has. */
export const getWaysToAdd = (navigation: ScreenNavigation): DropDownItem[] =>
  [
    { title: I18n.t('ADD_DEVICE'), icon: Plus, route: pairing, open: goAddDevice },
    { title: I18n.t('SCAN'), icon: ScanLine, route: scanner, open: goScanQrCodePair },
  ]
    .filter(({ route }) => hasRoute(route))
    .map(({ title, icon, open }) => ({ title, icon, onPress: () => void open(navigation) }))

/** True for the owner of the home. A member is told that only the owner adds devices. */
export function mayAdd(): boolean {
  StatisticsUtil.onSubmitStatisticsEvent('FUSE_PAIR', 'FUSE_PAIR', 'CLICK_HOME_FUSE_PAIR')
  if (homeStore.isCurrentHomeMember()) {
    toast('HOME_ADD_DEVICE_TIP')
    return false
  }
  GA_eventTrackClick('AddDeviceClick')
  return true
}
