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
  /** Opens the app's program inside WeChat. */
  onPressGoWxApp: () => explain('app'),
  /** Asks the user in WeChat to receive messages of the app there. */
  subscribeMsg: () => explain('app'),
  /** Sends an invitation to a home; `onPressShareByWx` one to shared devices. */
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

/** The browser's stand-ins for the modules that reach other apps on the phone. */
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
