import { buildSettings } from './buildSettings'

/** Identifies a partner's app on Android and iOS. */
export interface PartnerApp {
  packageName: string
  iOSScheme?: string
}
export const partnerApps = {
  alexa: { packageName: 'com.amazon.dee.app', iOSScheme: 'alexa://' },
  google: { packageName: 'com.google.android.apps.chromecast.app', iOSScheme: 'chromecast://' },
  hue: { packageName: 'com.philips.lighting.hue2', iOSScheme: 'hue://' },
  midea: { packageName: 'com.midea.ai.appliances', iOSScheme: 'mideaair://' },
  yeelight: { packageName: 'com.yeelight.cherry', iOSScheme: 'yeelight://' },
} satisfies Record<string, PartnerApp>

const defaultPage =
  typeof location === 'undefined' ? 'http://localhost/content/page' : `${location.origin}/content/page`
/** Addresses of the help pages that the content service doesn't have. */
export const partnerHelp = {
  alexaHost: defaultPage,
  googleHost: defaultPage,
  ...(buildSettings as { partnerHelp?: { alexaHost?: string; googleHost?: string } }).partnerHelp,
}

/** How long the app waits for the user to come back from linking in the Alexa app. */
export const alexaLinkingTime = 600_000
