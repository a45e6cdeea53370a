/*
 * Maps the id of each entry of the tab to what a press on it does. Most entries just go to a
 * screen. Others first check the connection, ask the phone about NFC or load content. The screen
 * calls the function with its navigation and doesn't wait for the result.
 */
import type { ScreenNavigation } from '../../../../core/module'
import { AndroidReactModule, NfcUtils } from '../../../../native/general'
import { phone } from '../../../../native/phone'
import { I18n } from '../../../../core/texts/I18n'
import { openContent, openQuestions } from '../../../../things/help/openContent'
import { isOffline } from '../../shared/tell'
import { openForum } from './forum'
import type { FunctionId } from './userCenterFunction'
import { openApplet } from './weChat'

/**
 * The result is unknown because the functions return different things, such as promises or the
 * outcome of a check, and the tab ignores them.
 */
type Open = (navigation: ScreenNavigation) => unknown

async function openLab(navigation: ScreenNavigation): Promise<void> {
  // The two systems answer different questions: Android whether NFC is switched on, the other
  // whether the phone can read and write tags.
  const asked = phone.isAndroid ? AndroidReactModule.systemHasOpenedNFC() : NfcUtils.isSupporNFCReadingAndWrite()
  // A failed question counts as “no”, so the lab opens in any case.
  const NFCSwitch = Boolean(await asked.catch(() => false))
  navigation.navigate('UserCenterLabScreen', { NFCSwitch })
}

/** Opens the acknowledgements. */
const openThanks: Open = (navigation) =>
  openContent(navigation, 'THANKS', (content) => {
    const uri = content?.thanks?.link
    // Without a link there is no function to return, so no browser screen can open with an empty
    // address.
    return uri && (() => navigation.navigate('SystemBrowserScreen', { webUrl: { uri }, title: I18n.t('THANKS') }))
  })

/**
 * Takes the route first and returns the function for the press, so nothing navigates while the
 * table below is built.
 */
const openScreen =
  (route: string): Open =>
  (navigation) =>
    navigation.navigate(route)

/** What a press on an entry of the tab does. */
export const openFunction: Record<FunctionId, Open> = {
  support: openScreen('UserCenterOrvaneSupportScreen'),
  // When isOffline returns true, the || stops there and the screen isn't opened.
  share: (navigation) => isOffline('NETWORK_DISABLE') || navigation.navigate('ShareManageScreen'),
  applet: openApplet,
  widget: openScreen('UserCenterWidgetScreen'),
  community: openForum,
  watch: openScreen('UserCenterWatchIntroduceScreen'),
  lab: openLab,
  feedback: (navigation) => openQuestions(navigation, 'USER_FAQ'),
  thanks: openThanks,
  about: openScreen('UserCenterAboutScreen'),
}
