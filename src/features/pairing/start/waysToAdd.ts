import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { LogUtil } from '../../../core/log/LogUtil'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { HomeKitManager } from '../../../native/sharing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { AudioLines, Bluetooth, House, Link, Smartphone } from '../../../ui/icons'
import { PermissionManager } from '../../../ui/permissions/PermissionManager'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { Drawing } from '../../../ui/touch/QXImage'
import { needsAccount } from '../codes/needsAccount'
import { goApPair, showNoWifi } from './dispatch'
import { LampRemoteIcon } from './LampRemoteIcon'

/** A way to add a device, as the page lists it. */
export interface WayToAdd {
  icon: Drawing
  title: TextKey
  desc: TextKey
  /** The page that it leads to. The way is only offered if the app has this page. */
  route: string
  onItemPress(navigation: ScreenNavigation): void
  /** Works without a network. */
  dismissNetWork?: boolean
  isShown?: boolean
  /** Marked with a badge. */
  isNew?: boolean
}

/** The main part of a version such as "5.1.1". A system without a number counts as new. */
const getSystemVersion = (): number => (phone.isIOS ? 10 : parseFloat(phone.systemVersion) || 10)
/** Up to this Android version the app can't add lamps that the phone controls directly. */
const lastAndroidWithoutLampRemote = 5

/** Creates the action that opens a page and, if `event` is given, counts it in the statistics. */
const createOpener =
  (route: string, event?: string) =>
  (navigation: ScreenNavigation): void => {
    if (event) StatisticsUtil.onSubmitStatisticsEvent(event, 'SCREEN_NAME', route)
    navigation.navigate(route)
  }
const homeKitScreen = 'HomeKitChooseHomeScreen'
// Why HomeKit can't be used: the user has refused access, or the phone's module has failed
const refusedCode = '-1001'
const failedCode = '-1002'
/** Opens the page for HomeKit, or asks for access to it. */
async function goHomeKit(navigation: ScreenNavigation): Promise<void> {
  const { code } = await HomeKitManager.authorizationStatus().then(
    (isAllowed) => ({ code: isAllowed ? '' : refusedCode }),
    (error: { code?: string }) => ({ code: error?.code ?? failedCode }),
  )
  if (!code) return navigation.navigate(homeKitScreen)
  LoadingUtil.hiddenLoading()
  if (code === failedCode) toast('HOMEKIT_PAIR_FAL')
  if (code !== refusedCode) return LogUtil.info('AddDeviceScreen ', 'HomeKit ', code)
  DialogUtil.createWarnDialog({
    title: I18n.t('HOMEKIT_NO_DATA_TIP'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('GO_SETTING'),
    confirmCallBack: () => PermissionManager.jumpToSystemAppSetting(),
  })
}
const bluetooth = 'BlueToothPairIntroduceScreen'
const voice = 'IotVoicePairIntroduceScreen'

/** All ways that don't begin with the home Wi-Fi, if this app has their pages. */
export const getWaysToAdd = (): WayToAdd[] =>
  (
    [
      {
        icon: Bluetooth,
        title: 'BLUE_TOOTH_PAIR_TITLE',
        desc: 'BLUE_TOOTH_PAIR_DESC',
        route: bluetooth,
        onItemPress: createOpener(bluetooth, 'BLUE_TOOTH_PAIR'),
      },
      {
        icon: Smartphone,
        title: 'AP_PAIR_MODE',
        desc: 'AP_PAIR_MODE_DESC',
        route: 'ApPairIntroduceModeScreen',
        onItemPress: goApPair,
      },
      {
        icon: Link,
        title: 'LINK_ACCOUNTS',
        desc: 'LINK_WITH_THIRD_PLATFORMS',
        route: 'AddThirdPartyDeviceScreen',
        onItemPress: createOpener('AddThirdPartyDeviceScreen'),
        isNew: true,
      },
      {
        icon: AudioLines,
        title: 'VOICE_PAIR_TITLE',
        desc: 'VOICE_PAIR_DESC',
        route: voice,
        // the same cameras ask for an account by every other way
        onItemPress: (navigation) => void (needsAccount(navigation) || createOpener(voice, 'SONIC_PAIR')(navigation)),
      },
      {
        icon: House,
        title: 'HOMEKIT',
        desc: 'HOMEKIT_DESC',
        route: homeKitScreen,
        onItemPress: (navigation) => void goHomeKit(navigation),
        dismissNetWork: true,
        isShown: phone.isIOS,
      },
      {
        icon: LampRemoteIcon,
        title: 'REMOTE_2_4G_TITLE',
        desc: 'REMOTE_2_4G_ADD_DESC',
        route: 'AddRemoteDeviceScreen',
        onItemPress: createOpener('AddRemoteDeviceScreen'),
        dismissNetWork: true,
        isShown: getSystemVersion() > lastAndroidWithoutLampRemote,
      },
    ] satisfies WayToAdd[]
  ).filter(({ route, isShown = true }: WayToAdd) => isShown && hasRoute(route))

/** Opens the page of the chosen way, unless it needs a network and there is none. */
export function chooseWay({ onItemPress, dismissNetWork }: WayToAdd, navigation: ScreenNavigation): void {
  if (netWorkStore.network.isNetConnected || dismissNetWork) onItemPress(navigation)
  else showNoWifi()
}
export const openAllDevices = (navigation: ScreenNavigation): void =>
  chooseWay({ onItemPress: createOpener('AllDeviceListScreen', 'ESPECIALLY_PAIR') } as WayToAdd, navigation)
