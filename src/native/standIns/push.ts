import type { GAManagerModule, PushModule, PushServiceModule, RNUPush } from '../push'
import { simulated } from './simulator'

const ignore = () => undefined

/** Notices come from the simulator's panel, as the events of a tapped one. It offers them once the app is ready for them. */
const push: Omit<PushModule, 'getPushCacheData'> = {
  addUserAlias: ignore,
  clearAlias: async () => true,
  getFcmToken: async () => undefined,
  clearPushCacheData: ignore,
  getFcmPending: async () => false,
}
const applePush: Omit<RNUPush, 'activePushMessage'> = {
  setAlias: ignore,
  removeAlias: async () => true,
  onEventObjectStatistics: ignore,
}
const services: PushServiceModule = {
  initUMengSDK: ignore,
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
  PushServiceModule: services,
  GAManagerModule: analytics,
}
