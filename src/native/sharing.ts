import { nativeModule } from './registry'
import type { Callback, Done, NumText } from './types'

/** Finds Apple HomeKit homes and accessories, and adds accessories to a home. iOS only. */
export interface HomeKitManager {
  /** May the app use HomeKit? Rejects with code "-1002" on a fault of the module. */
  authorizationStatus(): Promise<boolean>
  getHomes(): Promise<{ id: string; name: string; isPrimary: boolean }[]>
  /** Accessories nearby that aren't in a home yet. */
  getAccessories(serviceType: string, characteristicType: string): Promise<{ id: string; name: string }[]>
  addAccessory(homeId: string, accessoryId: string): Promise<Done>
}
export const HomeKitManager = nativeModule<HomeKitManager>('HomeKitManager')

/** A request of another app to link the user's accounts. */
export type LinkRequest = Record<string, unknown>

/** Links accounts with the Alexa app: at the user's wish from here, or at a request of that app. */
export interface AlexaAccountLinking {
  /** Android: can the Alexa app open this address? */
  hasInstallAlexa(address: string): Promise<boolean>
  /** iOS: the link code, or nothing. On Android the code comes back as an app link. */
  openAlexaApp(address: string): Promise<string | undefined>
  /** The request with which the Alexa app has opened this one, if there is one. */
  getAlexaAccountLinkingJson(): Promise<LinkRequest | undefined>
  clearAlexaAccountLinkingData(): void
  /** Allows the link: hands the Alexa app a code for the user's account. */
  replyAlexaAuth(code: string): void
  refuseAlexaAuth(): void
}
export const AlexaAccountLinking = nativeModule<AlexaAccountLinking>('AlexaAccountLinking')

/** Handles requests of the Google Home app to link accounts. */
export interface GoogleAppFlip {
  getGoogleAppFlipJson(): Promise<LinkRequest | undefined>
  clearGoogleAppFlipData(): void
  replyGoogleAppFlipAuth(code: string): void
  refuseGoogleAppFlipAuth(): void
}
export const GoogleAppFlip = nativeModule<GoogleAppFlip>('GoogleAppFlip')

/** Handles requests of Huawei's app to link accounts. Android only. */
export interface HuaWeiAppFlip {
  getHuaWeiAppFlip(): Promise<(LinkRequest & { REQUEST_CODE: NumText }) | undefined>
  clearHuaWeiAppFlipData(): void
  replyHuaWeiAppFlipAuth(requestCode: NumText, code: string): void
  /**
   * Refuses the link. Reason 0: the user has refused, -2: an error has ended it. Errors: -1 invalid request, -2 no internet,
   * -3 time-out, -4 invalid client id, -5 invalid app, -6 other.
   */
  replyHuaWeiAppFlipAuthFail(
    requestCode: NumText,
    cancelReason: 0 | -2,
    errorCode: -1 | -2 | -3 | -4 | -5 | -6,
    message: string,
  ): void
}
export const HuaWeiAppFlip = nativeModule<HuaWeiAppFlip>('HuaWeiAppFlip')

/** Opens WeChat, and shares with it. */
export interface WXApiModule {
  /** Android; on iOS test the address "wechat://". */
  hasInstallWXApp(): Promise<boolean>
  /** Opens the app's mini program. */
  onPressGoWxApp(): void
  /** Asks the user in WeChat to receive messages of the app there. The answer comes as SubscribeWXMessage. */
  subscribeMsg(): void
  onPressShareHomeByWx(shareID: string, account: string, title: string): void
  onPressShareByWx(shareID: string, account: string, title: string, description: string): void
  /** Shares a link in a chat ("session") or with all contacts ("timeline"). */
  shareUrlToWeChat(content: {
    type: 'session' | 'timeline'
    webpageUrl: string
    title: string
    description: string
  }): Promise<Done>
}
export const WXApiModule = nativeModule<WXApiModule>('WXApiModule')

/** Shares texts and links with other apps. iOS only. */
export interface SocialShareModule {
  /** Rejects with code "-1001" when WhatsApp is not installed. */
  shareToWhatsApp(text: string): Promise<Done>
  /** The system's share sheet. */
  share(content: { text: string; url: string }): void
}
export const SocialShareModule = nativeModule<SocialShareModule>('SocialShareModule')

export interface FbContent {
  contentType: 'link'
  contentUrl: string
}
/** Shares links on Facebook. */
export interface QXShareModule {
  canFBShow(content: FbContent): Promise<boolean>
  showFBDialog(content: FbContent): Promise<{ isCancelled?: boolean }>
}
export const QXShareModule = nativeModule<QXShareModule>('QXShareModule')

/** Finds and opens other apps on the phone. */
export interface InstalledAppsModule {
  /** Shares a text on Twitter. If the callback gets an error, that has failed. */
  shareOnTwitter(content: { text: string }, callback: Callback<unknown>): void
  /** Android: which of these packages are installed. */
  getPackNameInstallInfo(packages: string[]): Promise<Record<string, boolean>>
  /** iOS: the schemes among these that can be opened. */
  determineAppsInstallationBySchemes(schemes: string[]): Promise<string[]>
  /** Opens an app by its package (Android) or scheme (iOS). False if it isn't installed. */
  openApp(name: string): Promise<boolean>
}
export const InstalledAppsModule = nativeModule<InstalledAppsModule>('InstalledAppsModule')

export interface SharingEvents {
  /** The user's answer to `subscribeMsg`: a consent if `errCode` is 0 and `openId` is given. */
  SubscribeWXMessage: { errCode: number; openId: string | null }
  /** Another app asks to link the user's account while this one runs: Google Home, Alexa or Huawei's. */
  onGoogleAppFlip: LinkRequest
  onAlexaAccountLinking: LinkRequest
  onHuaWeiAppFlip: LinkRequest & { REQUEST_CODE: NumText }
}
