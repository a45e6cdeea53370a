/*
 * Hands events and facts about the user to the phone's analytics module through `fire`, without
 * waiting for a result.
 */
import { phone } from '../../native/phone'
import { GAManagerModule as service } from '../../native/push'
import { fire } from './fire'

/** Calls the phone's analytics service. */
export const GAManager = {
  initFirebaseAnalytics(): void {
    if (phone.isAndroid) void fire('init', () => service.initFirebaseAnalytics())
  },
  // Params travel as JSON text, which leaves out undefined values, such as the name of an unknown
  // screen.
  sendInfoToGoogleAnalytics: (eventName: string, params: object): void =>
    void fire(eventName, () => service.sendInfoToGoogleAnalytics(eventName, JSON.stringify(params))),
  setUserId: (id: string): void => void fire('setUserId', () => service.setUserId(id)),
  setUserInfoToGoogleAnalytics: (key: string, value: string): void =>
    void fire(key, () => service.setUserInfoToGoogleAnalytics(key, value)),
}
