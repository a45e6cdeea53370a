/*
 * Tells whether the phone can set voice shortcuts for scenes, and opens the list where the user
 * does so. The two are separate: openSiriScenes doesn't check hasSiri itself, so a caller has to
 * ask first.
 */
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import type { ScreenNavigation } from '../../../core/module'
import { phone } from '../../../native/phone'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'

/**
 * parseInt reads the digits up to the first dot, so "12.4.1" gives 12 and passes, while "9.3"
 * gives 9 and doesn't. Comparing the texts instead would put "9" above "12". A version that can't
 * be read gives NaN, for which the comparison is false.
 */
export const hasSiri = (): boolean => phone.isIOS && Number.parseInt(phone.systemVersion) >= 12

/** Opens the list of tap scenes that can get a voice shortcut. */
export function openSiriScenes(normalSceneList: readonly SceneEntity[], navigation: ScreenNavigation): void {
  // Counts the use of this entrance before the page changes, whatever the user then does in the
  // list.
  StatisticsUtil.onSubmitStatisticsEvent('WIDGET', 'ENTRANCE', 1)
  // The list screen looks these scenes up again by their ids, so later changes to a scene show
  // there, but scenes that are added after this call don't.
  navigation.navigate('SceneSiriListScreen', { normalSceneList })
}
