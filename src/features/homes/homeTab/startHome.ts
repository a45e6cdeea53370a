import { getDirectionalMessage } from '../../../connectivity/content/directionalPush'
import { request, send } from '../../../connectivity/http/request'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { md5Hex } from '../../../core/util/crypto'
import { LaunchRateModule } from '../../../native/general'
import { phone } from '../../../native/phone'
import { PushModule, PushServiceModule, RNUPush } from '../../../native/push'
import { UiActiveManager } from '../../../things/pushes/UiActiveManager'
import { followPartnerRequests } from './partnerRequests'

const uploadPush = request<{ extraPush: { type: 'fcm' | 'apns'; info: { token: string } } }>({
  method: 'POST',
  path: 'EXTRA_PUSH',
})

async function uploadPushToken(): Promise<void> {
  const token = phone.isAndroid ? await PushModule.getFcmToken() : await PushServiceModule.getAPNSToken()
  if (!token) return LogUtil.info('HomePageScreen ', 'no push token')
  await send(uploadPush, { extraPush: { type: phone.isAndroid ? 'fcm' : 'apns', info: { token } } })
}

/** A phone has one alias: with the old one still there it would go on getting the last user's notices. */
async function setPushAlias(alias: string): Promise<void> {
  const isCleared = await RNUPush.removeAlias(alias).catch(() => false)
  if (isCleared) RNUPush.setAlias(alias)
  else LogUtil.warn('HomePageScreen ', 'push alias')
}

/** Who has asked for a new pattern sets it first. */
async function setNewPattern(navigation: ScreenNavigation): Promise<void> {
  const { FORGET_PASSWORD } = currentUserStore.GESTURE_MAP
  if (!(await currentUserStore.getGestureParams(FORGET_PASSWORD))) return
  await currentUserStore.setGestureParams(false, FORGET_PASSWORD)
  if (hasRoute('UserCenterPatternLockScreen')) navigation.navigate('UserCenterPatternLockScreen')
}

/** What the first screen of a signed-in user sets going; answers how to stop it. */
export function startHome(navigation: ScreenNavigation): () => void {
  LaunchRateModule.finishLaunch()
  const steps = async () => {
    await setNewPattern(navigation)
    if (phone.isIOS) await setPushAlias(md5Hex(currentUserStore.apikey))
    await uploadPushToken()
  }
  steps().catch((error: Error) => LogUtil.error('HomePageScreen ', 'start ', error?.message))
  StatisticsUtil.onSubmitStatisticsEvent('BOTTOM_TAB', 'BOTTOM_TAB_CLICK', 'HOME_PAGE_SCREEN')
  void getDirectionalMessage().catch((error: Error) => LogUtil.warn('HomePageScreen ', 'notices ', error?.message))
  const stops = [UiActiveManager.init(), followPartnerRequests(navigation)]
  return () => stops.forEach((stop) => stop())
}
