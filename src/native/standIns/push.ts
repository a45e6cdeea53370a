import type { GAManagerModule, PushModule, PushServiceModule, RNUPush } from '../push'

const ignore = () => undefined

/** Notices come from the simulator's panel, as the events of a tapped one. */
const push: PushModule = {
  addUserAlias: ignore,
  clearAlias: async () => true,
  getFcmToken: async () => undefined,
  getPushCacheData: async () => '',
  clearPushCacheData: ignore,
  getFcmPending: async () => false,
}
const applePush: RNUPush = {
  setAlias: ignore,
  removeAlias: async () => true,
  activePushMessage: ignore,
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
  PushModule: push,
  RNUPush: applePush,
  PushServiceModule: services,
  GAManagerModule: analytics,
}
