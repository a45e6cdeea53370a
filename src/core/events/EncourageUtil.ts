import { EncourageModule } from '../../native/general'
import { phone } from '../../native/phone'
import { canOpenURL } from '../../native/services'
import { WXApiModule } from '../../native/sharing'

/** Leads the user to the app store, to rate the app, and to the maker's pages in WeChat. */
export const EncourageUtil = {
  isAndroidPlatform: (): boolean => phone.isAndroid,
  encourageAndOpenAppStore: (): void => EncourageModule.openAppStore(),

  /** Whether WeChat is installed. False if the phone can't say. */
  async hasInstallWeiXin(): Promise<boolean> {
    try {
      return Boolean(await (phone.isAndroid ? WXApiModule.hasInstallWXApp() : canOpenURL('wechat://')))
    } catch {
      return false
    }
  },
  /** Opens the maker's mini program in WeChat. */
  goWxMiniProgram: (): void => WXApiModule.onPressGoWxApp(),
  /** Asks the user in WeChat whether to get messages there. The answer comes as the event SubscribeWXMessage. */
  subscribeMsg: (): void => WXApiModule.subscribeMsg(),
}
