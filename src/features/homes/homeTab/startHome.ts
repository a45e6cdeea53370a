/*
 * Runs the work that begins once the home tab is there, in two stages. Launch signals, the pattern
 * check, statistics and `UiActiveManager` start at once; notices, widget icons and partners'
 * requests wait until the first page is shown. What must end later puts its stop function into one
 * shared list, which the returned function runs through.
 */
import { getDirectionalMessage } from '../../../connectivity/content/directionalPush'
import { WidgetIconTypes } from '../../../connectivity/devices/iconTypes'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { firstPage } from '../../../core/launch/firstPage'
import { homeTabOpened } from '../../../core/events/homeTabOpened'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { LaunchRateModule } from '../../../native/general'
import { UiActiveManager } from '../../../things/pushes/UiActiveManager'
import { followPartnerRequests } from './partnerRequests'

/** Opens the page for a new pattern if the user has forgotten the old one. */
async function setNewPattern(navigation: ScreenNavigation): Promise<void> {
  const { FORGET_PASSWORD } = currentUserStore.GESTURE_MAP
  // Without the stored mark there is nothing to do.
  if (!(await currentUserStore.getGestureParams(FORGET_PASSWORD))) return
  // The mark is cleared before the page opens, so that the next start doesn't ask again. If
  // clearing fails, no page opens and `startHome` logs the error.
  await currentUserStore.setGestureParams(false, FORGET_PASSWORD)
  if (hasRoute('UserCenterPatternLockScreen')) navigation.navigate('UserCenterPatternLockScreen')
}

/** Starts all that begins with the home tab, the first screen of a signed-in user. Returns the function that stops it. */
export function startHome(navigation: ScreenNavigation): () => void {
  LaunchRateModule.finishLaunch()
  homeTabOpened.emit()
  setNewPattern(navigation).catch((error: Error) => LogUtil.error('HomePageScreen ', 'pattern ', error?.message))
  StatisticsUtil.onSubmitStatisticsEvent('BOTTOM_TAB', 'BOTTOM_TAB_CLICK', 'HOME_PAGE_SCREEN')
  // The list can still grow after the return: the stop function reads it only when called.
  const stops = [UiActiveManager.init()]
  let isOpen = true
  void firstPage.shown().then(() => {
    void getDirectionalMessage().catch((error: Error) => LogUtil.warn('HomePageScreen ', 'notices ', error?.message))
    void WidgetIconTypes.getDeViceSupportIcon()
    // If the tab was stopped before the first page was shown, the stop function has already run,
    // and nothing would end a listener added now.
    if (isOpen) stops.push(followPartnerRequests(navigation))
  })
  return () => {
    isOpen = false
    stops.forEach((stop) => stop())
  }
}
