import type { ScreenNavigation } from '../../../../core/module'
import { AndroidReactModule, NfcUtils } from '../../../../native/general'
import { phone } from '../../../../native/phone'
import { openHelp, openThanks } from '../../shared/openContent'
import { isOffline } from '../../shared/tell'
import { openForum } from './forum'
import type { FunctionId } from './userCenterFunction'
import { openApplet } from './weChat'

type Open = (navigation: ScreenNavigation) => unknown

async function openLab(navigation: ScreenNavigation): Promise<void> {
  const asked = phone.isAndroid ? AndroidReactModule.systemHasOpenedNFC() : NfcUtils.isSupporNFCReadingAndWrite()
  const NFCSwitch = Boolean(await asked.catch(() => false))
  navigation.navigate('UserCenterLabScreen', { NFCSwitch })
}

const openScreen =
  (route: string): Open =>
  (navigation) =>
    navigation.navigate(route)

/** What a press on an entry of the tab does. */
export const openFunction: Record<FunctionId, Open> = {
  support: openScreen('UserCenterOrvaneSupportScreen'),
  share: (navigation) => isOffline('NETWORK_DISABLE') || navigation.navigate('ShareManageScreen'),
  applet: openApplet,
  widget: openScreen('UserCenterWidgetScreen'),
  community: openForum,
  watch: openScreen('UserCenterWatchIntroduceScreen'),
  lab: openLab,
  feedback: (navigation) => openHelp(navigation, 'USER_FAQ'),
  thanks: openThanks,
  about: openScreen('UserCenterAboutScreen'),
}
