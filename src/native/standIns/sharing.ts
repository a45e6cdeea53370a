import type {
  AlexaAccountLinking,
  InstalledAppsModule,
  QXShareModule,
  SocialShareModule,
  WXApiModule,
} from '../sharing'
import { phone } from '../phone'
import { explain } from './notice'
import { servicesStandIn } from './services'
import { callSimulator, simulated } from './simulator'

const ignore = () => undefined
const notInstalled = () => Promise.reject(new Error('Not installed'))

// A browser has none of these apps beside it; the simulator's panel says whether WeChat counts as installed.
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
/** Shares a text with WhatsApp. The simulator's panel says whether that is installed, and shows the text. */
export const shareToWhatsApp = async (text: string): Promise<void> => {
  await callSimulator('/sim/native/SocialShareModule/shareToWhatsApp', { args: [text] })
  explain('app')
}
const social: SocialShareModule = {
  shareToWhatsApp,
  share: (content) => void servicesStandIn.share(content),
}
const facebook: QXShareModule = { canFBShow: async () => false, showFBDialog: notInstalled }
// The simulator's panel plays the other apps: it sets which are installed, sends their requests and shows the answers.
const apps = simulated('InstalledAppsModule', {
  shareOnTwitter: (_, callback) => callback(new Error('Not installed')),
} satisfies Partial<InstalledAppsModule>)
const alexa = simulated('AlexaAccountLinking', {
  openAlexaApp: (address) =>
    callSimulator('/sim/native/AlexaAccountLinking/openAlexaApp', { args: [address, phone.os] }),
} satisfies Partial<AlexaAccountLinking>)

export const sharingStandIns = {
  WXApiModule: weChat,
  SocialShareModule: social,
  QXShareModule: facebook,
  InstalledAppsModule: apps,
  AlexaAccountLinking: alexa,
  GoogleAppFlip: simulated('GoogleAppFlip'),
  HuaWeiAppFlip: simulated('HuaWeiAppFlip'),
  HomeKitManager: simulated('HomeKitManager'),
}
