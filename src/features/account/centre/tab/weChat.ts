/*
 * Connects the tab to WeChat in two ways. One listener waits for the phone's answer about messages
 * and passes the openId on to the cloud; openApplet opens the mini program if WeChat is installed.
 * Both tell the user by a toast when it doesn't work out.
 */
import { orNothing } from '../../../../connectivity/http/failure'
import { CUSTOM_GA_PARAMS, EVENT_ID, EVENT_KEY, EVENT_VALUE } from '../../../../connectivity/statistics/events'
import { GA_eventTrackClick } from '../../../../connectivity/statistics/GAEventUtil'
import { StatisticsUtil } from '../../../../connectivity/statistics/StatisticsUtil'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { EncourageUtil } from '../../../../core/events/EncourageUtil'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { onNativeEvent } from '../../../../native/events'
import { toast } from '../../../../ui/toasts/ToastUtil'

/**
 * The function that ends the listener in use. It is kept outside the screen, so it outlasts a
 * closed tab.
 */
let currentListener: (() => void) | undefined

/** Passes on to the cloud that the user wants a message on WeChat. There is one listener, however often the tab opens. */
export function subscribeWeChatListener(): void {
  // Ends the old listener first. With two of them, one answer would be sent and announced twice.
  currentListener?.()
  currentListener = onNativeEvent('SubscribeWXMessage', async (answer) => {
    if (!answer || answer.errCode !== 0 || answer.openId === null) return
    // Read when the answer arrives, so it belongs to whoever is signed in then, not when the tab
    // was opened.
    const { at } = currentUserStore
    const reply = await orNothing('subscribeMsg', UserHttp.subscribeMsg({ openid: answer.openId }, at))
    // No reply at all counts as a failure, too.
    toast(reply?.error === 0 ? 'WX_SUBSCRIBE_MESSAGE' : 'WX_SUBSCRIBE_FAILED')
  })
}

/** Opens Orvane inside WeChat. */
export async function openApplet(): Promise<void> {
  StatisticsUtil.onSubmitStatisticsEvent(
    EVENT_ID.WX_MINI_PROGRAM,
    EVENT_KEY.WX_MINI_PROGRAM,
    EVENT_VALUE.WX_MINI_PROGRAM.CLICK_WX_MINI_PROGRAM,
  )
  if (await EncourageUtil.hasInstallWeiXin()) EncourageUtil.goWxMiniProgram()
  else toast('UNINSTALL_WX')
  // Comes after both branches, so the click is counted even if WeChat isn't installed.
  GA_eventTrackClick(CUSTOM_GA_PARAMS.OrvaneAppletClick)
}
