import { autorun } from 'mobx'
import { getDirectionalMessage } from '../../../connectivity/content/directionalPush'
import { request, send } from '../../../connectivity/http/request'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { md5Hex } from '../../../core/util/crypto'
import { LaunchRateModule } from '../../../native/general'
import { phone } from '../../../native/phone'
import { PushModule, PushServiceModule, RNUPush } from '../../../native/push'
import { homepage } from '../../../things/model/homepage'
import { UiActiveManager } from '../../../things/pushes/UiActiveManager'
import { followPartnerRequests } from './partnerRequests'

/** A break shorter than this changes nothing worth a new load. */
const shortBreak = 5000
const uploadPush = request<{ extraPush: { type: 'fcm' | 'apns'; info: { token: string } } }>({
  method: 'POST',
  path: 'EXTRA_PUSH',
})

/** Loads the home again when the phone comes back after a longer break. */
export function followNetwork(): () => void {
  let last: number | undefined
  return autorun(() => {
    const connected = netWorkStore.network.isNetConnected
    const now = Date.now()
    const wasLong = last !== undefined && now - last > shortBreak
    last = now
    if (connected && wasLong) homepage().catch(() => LogUtil.warn('HomePageScreen ', 'reload after a break'))
  })
}

async function uploadPushToken(): Promise<void> {
  const token = phone.isAndroid ? await PushModule.getFcmToken() : await PushServiceModule.getAPNSToken()
  if (!token) return LogUtil.info('HomePageScreen ', 'no push token')
  await send(uploadPush, { extraPush: { type: phone.isAndroid ? 'fcm' : 'apns', info: { token } } })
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
    if (phone.isIOS) RNUPush.setAlias(md5Hex(currentUserStore.apikey))
    await uploadPushToken()
  }
  steps().catch((error: Error) => LogUtil.error('HomePageScreen ', 'start ', error?.message))
  StatisticsUtil.onSubmitStatisticsEvent('BOTTOM_TAB', 'BOTTOM_TAB_CLICK', 'HOME_PAGE_SCREEN')
  void getDirectionalMessage().catch((error: Error) => LogUtil.warn('HomePageScreen ', 'notices ', error?.message))
  const stops = [UiActiveManager.init(), followNetwork(), followPartnerRequests(navigation)]
  return () => stops.forEach((stop) => stop())
}
