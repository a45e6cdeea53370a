import type { GAManagerModule, PushModule, PushServiceModule, RNUPush } from '../push'
import { simulated } from './simulator'

const ignore = () => undefined

/** Operations without a result here. The simulator has the others, and sends notices to the aliases that the app adds. */
const push: Pick<PushModule, 'getFcmToken' | 'getFcmPending'> = {
  getFcmToken: async () => undefined,
  getFcmPending: async () => false,
}
const applePush: Pick<RNUPush, 'onEventObjectStatistics'> = { onEventObjectStatistics: ignore }
const services: Omit<PushServiceModule, 'initUMengSDK'> = {
  clearJPushAlias: async () => undefined,
  getAPNSToken: async () => undefined,
  getFirmToken: async () => undefined,
}
const analytics: GAManagerModule = {
  initFirebaseAnalytics: ignore,
  sendInfoToGoogleAnalytics: ignore,
  setUserId: ignore,
  setUserInfoToGoogleAnalytics: ignore,
}

export const pushStandIns = {
  PushModule: simulated('PushModule', push),
  RNUPush: simulated('RNUPush', applePush),
  PushServiceModule: simulated('PushServiceModule', services),
  GAManagerModule: analytics,
}
