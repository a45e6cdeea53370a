import { scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { mustJoinByHand } from '../../../connectivity/pairing/PairUtils'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import type { FoundDevice } from '../many/PairProgress'
import { chooseWifiTag, getBand } from '../wifi/band'
import type { Tried } from '../wifi/useWifiForm'

/** The home Wi-Fi, and the kind of pairing that it is for. */
export interface WifiInfo {
  pairType: number
  ssid: string
  bssid: string
  password: string
}
/** Params of the page that asks for the home Wi-Fi. */
export interface ChooseWifiParams {
  pairType: number
  showMorePairingOptions?: boolean
  /** The user came from the home tab, and returns there after giving up. */
  fromLab?: boolean
  /** What the user has entered before. If the Wi-Fi was at fault, the page shows the password and focuses it. */
  tried?: Tried
  /** Route key of the page to which the search for all devices returns. */
  preScreenRouterKey?: string
  /** Devices that a search with another password has added; they have no names yet. */
  added?: readonly FoundDevice[]
}

const { AP, FAST_TO_COMPATIBLE, SOFT_AP, FUSE_PAIR, MUL_ESP, FAST_MODE, ALL_DEVICE } = PAIR_TYPE

/** The page that leads to the devices' own networks. */
const getHotspotPage = () => (phone.isAndroid ? 'ApScanVELMOWifiScreen' : 'IOSApGoConnectWifiScreen')
/** The page that adds the device, by kind of pairing. */
const pages: Record<number, () => string> = {
  [FAST_MODE]: () => 'FastPairingScreen',
  [ALL_DEVICE]: () => 'FastPairingScreen',
  [AP]: getHotspotPage,
  [FAST_TO_COMPATIBLE]: getHotspotPage,
  [SOFT_AP]: () => (mustJoinByHand() ? 'GoOsSettingScreen' : 'ApPairingScreen'),
  [PAIR_TYPE.YKINFRARED_PAIR]: () => 'YkInfraredPairingScreen',
  [PAIR_TYPE.IOT_PAIR.VOICE]: () => 'VoicePairingScreen',
  [PAIR_TYPE.IOT_PAIR.QR_CODE]: () => 'QRCodePairScreen',
  [PAIR_TYPE.P2P_PAIR.WIFI]: () => 'P2pCameraPairingScreen',
  [PAIR_TYPE.P2P_PAIR.QR_CODE]: () => 'P2pQrCodePairingScreen',
  [MUL_ESP]: () => 'MulEspPairingScreen',
}

/** Opens the page that adds the device, after the user has entered the home Wi-Fi. */
export async function _navigateToPairingScreen(
  navigation: ScreenNavigation,
  pairInfo: WifiInfo,
  { fromLab = false, routerKey, added }: { fromLab?: boolean; routerKey: string; added?: readonly FoundDevice[] },
): Promise<void> {
  const { pairType, ssid, bssid, password } = pairInfo
  if (pairType !== SOFT_AP && !(await PairBurPointUtils.isOpen(pairType))) void PairBurPointUtils.startPair(pairType)
  PairBurPointUtils._getFunctionByPairType(chooseWifiTag, pairType, {
    current_step: 'CLICK_NEXTSTEP',
    final_WifiSSID: netWorkStore.network.currentWifiSSID,
    is5GWifi: await getBand(),
  })
  if (pairType === FUSE_PAIR && !(await scanAccess.offer())) return
  if (!navigation.isFocused()) return // the user has gone back meanwhile
  if (pairType === FUSE_PAIR)
    return navigation.navigate('FusePairSearchScreen', { pairInfo, fromLab, routerKey, ...(added && { added }) })
  const page = pages[pairType]?.()
  if (page && hasRoute(page))
    navigation.navigate(page, pairType === MUL_ESP ? { ssid, bssid, password } : { pairInfo: { ...pairInfo } })
}

export const showNoWifi = () => DialogUtil.createWarnDialog({ title: I18n.t('PLEASE_CONNECT_WIFI') })

const hotspotGuide = 'ApPairIntroduceModeScreen'
/** Whether this app can add devices over their own networks. */
export const canGoApPair = (): boolean => hasRoute(hotspotGuide)
/** Opens the guide to adding a device over its own network. `typed`: the home Wi-Fi, for the form after it. */
export function goApPair(navigation: ScreenNavigation, typed?: Tried): void {
  if (!netWorkStore.network.isNetConnected) return void showNoWifi()
  const event = mustJoinByHand() ? 'ANDROID_Q_UPPER_AP_PAIR' : 'COMPATIBLE_PAIR'
  StatisticsUtil.onSubmitStatisticsEvent(event, 'SCREEN_NAME', hotspotGuide)
  navigation.navigate(hotspotGuide, { pairType: AP, ...(typed && { tried: typed }) })
}
