import { CMSManager } from '../../../../connectivity/content/CMSManager'
import type { ScreenNavigation } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import { I18n } from '../../../../core/texts/I18n'
import { AndroidReactModule, NfcUtils } from '../../../../native/general'
import { phone } from '../../../../native/phone'
import { showText } from '../../shared/tell'
import { openForum } from './forum'
import type { FunctionId } from './userCenterFunction'
import { openApplet } from './weChat'

type Open = (navigation: ScreenNavigation) => unknown

function isOffline(): boolean {
  if (netWorkStore.network.isNetConnected) return false
  showText('NETWORK_DISABLE')
  return true
}

export async function openFeedback(navigation: ScreenNavigation): Promise<void> {
  if (currentUserStore.isAnonyMousLogin) return navigation.navigate('PerfectUserInfoIntroduceScreen')
  const faqCMS = await CMSManager.getData({ type: 'FAQ' })
  if (isOffline()) return
  if (faqCMS?.qa) navigation.navigate('UserCenterFAQScreen', { faqCMS, title: I18n.t('USER_FAQ') })
  else navigation.navigate('DefaultCMSEmptyScreen')
}

async function openThanks(navigation: ScreenNavigation): Promise<void> {
  if (isOffline()) return
  const uri = (await CMSManager.getData({ type: 'THANKS' }))?.thanks?.link
  if (uri) navigation.navigate('SystemBrowserScreen', { webUrl: { uri }, title: I18n.t('THANKS') })
}

async function openLab(navigation: ScreenNavigation): Promise<void> {
  const asked = phone.isAndroid ? AndroidReactModule.systemHasOpenedNFC() : NfcUtils.isSupporNFCReadingAndWrite()
  const NFCSwitch = Boolean(await asked.catch(() => false))
  navigation.navigate('UserCenterLabScreen', { NFCSwitch })
}

const to =
  (route: string): Open =>
  (navigation) =>
    navigation.navigate(route)

/** What a press on an entry of the tab does. */
export const openFunction: Record<FunctionId, Open> = {
  support: to('UserCenterOrvaneSupportScreen'),
  share: (navigation) => isOffline() || navigation.navigate('ShareManageScreen'),
  applet: openApplet,
  widget: to('UserCenterWidgetScreen'),
  community: openForum,
  watch: to('UserCenterWatchIntroduceScreen'),
  lab: openLab,
  feedback: openFeedback,
  thanks: openThanks,
  about: to('UserCenterAboutScreen'),
}
