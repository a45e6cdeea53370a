import { EncourageModule } from '../../native/general'
import { phone } from '../../native/phone'
import { canOpenURL } from '../../native/services'
import { WXApiModule } from '../../native/sharing'

/** Opens the phone's app store and WeChat. */
export const EncourageUtil = {
  isAndroidPlatform: (): boolean => phone.isAndroid,
  encourageAndOpenAppStore: (): void => EncourageModule.openAppStore(),

  /** False when the phone can't tell. */
  async hasInstallWeiXin(): Promise<boolean> {
    try {
      return Boolean(await (phone.isAndroid ? WXApiModule.hasInstallWXApp() : canOpenURL('wechat://')))
    } catch {
      return false
    }
  },
  goWxMiniProgram: (): void => WXApiModule.onPressGoWxApp(),
  /** WeChat answers with the event SubscribeWXMessage. */
  subscribeMsg: (): void => WXApiModule.subscribeMsg(),
}
