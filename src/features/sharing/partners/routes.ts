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
    /** Lists the partners whose accounts can be linked: other makers and voice assistants. */
    AddThirdPartyDeviceScreen: undefined
    GotoLinkThirdPlatScreen: OfPartner & { startsAtOnce?: boolean }
    /** Another name of `GotoLinkThirdPlatScreen`, for SmartThings. */
    BindSmartThingsAccountScreen: OfPartner
    SmartThingsLinkFailScreen: undefined
    /** Any linked partner. `unBindEzvizAccount`: ends the link in another way, for cameras. */
    MideaLinkSuccessScreen: OfPartner & {
      unBindEzvizAccount?(navigation: ScreenNavigation, linksAgain: boolean): unknown
    }
    /** Links the app with Alexa, or ends the link. */
    AccountLinkingStatusScreen: OfLink
    /** Another name of `AccountLinkingStatusScreen`, for the list of partners. */
    PairAccountLinkingStatusScreen: OfLink
    /** Explains how to link Google Assistant. */
    BindGoogleAppFlipScreen: OfLink
    /** Another name of `BindGoogleAppFlipScreen`, for the list of partners. */
    PairBindGoogleAppFlipScreen: OfLink

    /** These three ask whether another app may use the account. */
    GoogleAppFlipAuthScreen: { googleAppFlipData: LinkRequest }
    HuaWeiFlipAuthScreen: { huaweiAppFlipData: LinkRequest }
    AlexaAccountLinkingAuthScreen: { alexaAccountLinkingData: LinkRequest }
    /** Asks whether a wall tablet may use the account. `callback`, for a yes, returns true to close the page. */
    PermissionVerificationScreen: { callback(): unknown; refuse?(): unknown; isShowPimraTips?: boolean }
    /** Asks whether the app whose code was scanned, `applicantName`, may sign in with this account. */
    OAuthJDOScreen: { code: string; applicantName: string }

    /** Asks which of the phone's HomeKit homes gets new devices. */
    HomeKitChooseHomeScreen: undefined
    HomeKitAddDeviceScreen: { home: Awaited<ReturnType<HomeKitManager['getHomes']>>[number] }

    /** Shows what the user can say to a voice assistant about a device. */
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
