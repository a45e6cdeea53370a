import type { Partner } from '../../../connectivity/partners/ThirdPartyHttp'
import type { Phrases, Platform } from '../../../connectivity/partners/voiceAssistants'
import { type Module, page, type ScreenNavigation } from '../../../core/module'
import type { HomeKitManager, LinkRequest } from '../../../native/sharing'
import type { Thing } from '../../../things/model/Thing'

/** Params of a page about one partner. */
interface OfPartner {
  type: Partner
  /** For the statistics. */
  platform?: string
}
/** 1: linked, as far as the opener knows. */
type OfLink = { state?: number } | undefined

declare module '../../../core/module' {
  interface Routes {
    AddThirdPartyDeviceScreen: undefined
    GotoLinkThirdPlatScreen: OfPartner & { startsAtOnce?: boolean }
    BindSmartThingsAccountScreen: OfPartner
    SmartThingsLinkFailScreen: undefined
    /** The page of any linked partner. `unBindEzvizAccount`: cameras end their link themselves. */
    MideaLinkSuccessScreen: OfPartner & {
      unBindEzvizAccount?(navigation: ScreenNavigation, linksAgain: boolean): unknown
    }
    AccountLinkingStatusScreen: OfLink
    PairAccountLinkingStatusScreen: OfLink
    BindGoogleAppFlipScreen: OfLink
    PairBindGoogleAppFlipScreen: OfLink

    GoogleAppFlipAuthScreen: { googleAppFlipData: LinkRequest }
    HuaWeiFlipAuthScreen: { huaweiAppFlipData: LinkRequest }
    AlexaAccountLinkingAuthScreen: { alexaAccountLinkingData: LinkRequest }
    /** `callback` is called when the user allows it, and returns true to close the page; else `refuse` is called. */
    PermissionVerificationScreen: { callback(): unknown; refuse?(): unknown; isShowPimraTips?: boolean }
    /** The scanned code of an app, and the name of the app. */
    OAuthJDOScreen: { code: string; applicantName: string }

    HomeKitChooseHomeScreen: undefined
    HomeKitAddDeviceScreen: { home: Awaited<ReturnType<HomeKitManager['getHomes']>>[number] }

    ThirdpartyPlatformCorpusDetailScreen: {
      thing: Thing
      platformObj: Platform
      /** The user's account is linked already. */
      isBind: boolean
      languageDetail: Phrases
      /** The assistant's page of help. */
      title?: string
      link?: string
    }
  }
}

const loadLinkPage = () => import('./GotoLinkThirdPlatScreen')
const loadAlexaPage = () => import('./AccountLinkingStatusScreen')
const loadGooglePage = () => import('./BindGoogleAppFlipScreen')
const loadConsentPages = () => import('./consent/appConsent')

/** Pages about partners, such as voice assistants, whose accounts are linked with the user's. */
export const partnerScreens: NonNullable<Module['screens']> = {
  AddThirdPartyDeviceScreen: () => import('./AddThirdPartyDeviceScreen'),
  GotoLinkThirdPlatScreen: loadLinkPage,
  BindSmartThingsAccountScreen: loadLinkPage,
  SmartThingsLinkFailScreen: () => import('./SmartThingsLinkFailScreen'),
  MideaLinkSuccessScreen: () => import('./MideaLinkSuccessScreen'),
  AccountLinkingStatusScreen: loadAlexaPage,
  PairAccountLinkingStatusScreen: loadAlexaPage,
  BindGoogleAppFlipScreen: loadGooglePage,
  PairBindGoogleAppFlipScreen: loadGooglePage,
  GoogleAppFlipAuthScreen: page(loadConsentPages, 'Google'),
  HuaWeiFlipAuthScreen: page(loadConsentPages, 'HuaWei'),
  AlexaAccountLinkingAuthScreen: page(loadConsentPages, 'Alexa'),
  PermissionVerificationScreen: () => import('./consent/PermissionVerificationScreen'),
  OAuthJDOScreen: () => import('./consent/OAuthJDOScreen'),
  HomeKitChooseHomeScreen: () => import('./homekit/HomeKitChooseHomeScreen'),
  HomeKitAddDeviceScreen: () => import('./homekit/HomeKitAddDeviceScreen'),
  ThirdpartyPlatformCorpusDetailScreen: () => import('./phrases/ThirdpartyPlatformCorpusDetailScreen'),
}
