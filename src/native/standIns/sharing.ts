import type {
  AlexaAccountLinking,
  GoogleAppFlip,
  HomeKitManager,
  HuaWeiAppFlip,
  InstalledAppsModule,
  QXShareModule,
  SocialShareModule,
  WXApiModule,
} from '../sharing'
import { explain } from './notice'
import { servicesStandIn } from './services'
import { callSimulator } from './simulator'

const ignore = () => undefined
const nothing = async () => undefined
const notInstalled = () => Promise.reject(new Error('Not installed'))

// A browser has none of these apps beside it; the panel says whether the first one counts as installed.
const weChat: WXApiModule = {
  hasInstallWXApp: () => callSimulator('/sim/native/WXApiModule/hasInstallWXApp', { args: [] }),
  onPressGoWxApp: () => explain('app'),
  subscribeMsg: () => explain('app'),
  onPressShareHomeByWx: () => explain('app'),
  onPressShareByWx(...args) {
    callSimulator('/sim/native/WXApiModule/onPressShareByWx', { args }).catch(ignore)
    explain('app')
  },
  shareUrlToWeChat: notInstalled,
}
/** The panel says whether it is there, and shows what it was given. */
export const shareToWhatsApp = async (text: string): Promise<void> => {
  await callSimulator('/sim/native/SocialShareModule/shareToWhatsApp', { args: [text] })
  explain('app')
}
const social: SocialShareModule = {
  shareToWhatsApp,
  share: (content) => void servicesStandIn.share(content),
}
const facebook: QXShareModule = { canFBShow: async () => false, showFBDialog: notInstalled }
const apps: InstalledAppsModule = {
  shareOnTwitter: (_, callback) => callback(new Error('Not installed')),
  getPackNameInstallInfo: async (names) => Object.fromEntries(names.map((name) => [name, false])),
  determineAppsInstallationBySchemes: async () => [],
}
const alexa: AlexaAccountLinking = {
  hasInstallAlexa: async () => false,
  openAlexaApp: nothing,
  getAlexaAccountLinkingJson: nothing,
  clearAlexaAccountLinkingData: ignore,
  replyAlexaAuth: ignore,
  refuseAlexaAuth: ignore,
}
const google: GoogleAppFlip = {
  getGoogleAppFlipJson: nothing,
  clearGoogleAppFlipData: ignore,
  replyGoogleAppFlipAuth: ignore,
  refuseGoogleAppFlipAuth: ignore,
}
const huawei: HuaWeiAppFlip = {
  getHuaWeiAppFlip: nothing,
  clearHuaWeiAppFlipData: ignore,
  replyHuaWeiAppFlipAuth: ignore,
  replyHuaWeiAppFlipAuthFail: ignore,
}
const homeKit: HomeKitManager = {
  authorizationStatus: async () => false,
  getHomes: async () => [],
  getAccessories: async () => [],
  addAccessory: notInstalled,
}

export const sharingStandIns = {
  WXApiModule: weChat,
  SocialShareModule: social,
  QXShareModule: facebook,
  InstalledAppsModule: apps,
  AlexaAccountLinking: alexa,
  GoogleAppFlip: google,
  HuaWeiAppFlip: huawei,
  HomeKitManager: homeKit,
}
