import { buildSettings } from './buildSettings'

/** An app of a partner beside ours, as each system names it. */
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

const local = typeof location === 'undefined' ? 'http://localhost/content/page' : `${location.origin}/content/page`
/** Where the help pages lie that the content service has no entry for. */
export const partnerHelp = {
  alexaHost: local,
  googleHost: local,
  ...(buildSettings as { partnerHelp?: { alexaHost?: string; googleHost?: string } }).partnerHelp,
}

/** How long the Alexa app may take to lead back, in milliseconds. */
export const alexaLinkingTime = 600_000
