/*
 * Passes usage events to the native module of the phone's platform, with the user's region in the
 * key.
 */
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { AndroidReactModule } from '../../native/general'
import { phone } from '../../native/phone'
import { RNUPush } from '../../native/push'
import { fire } from './fire'

/** Sends usage events to the phone's statistics service. */
export const StatisticsUtil = {
  getInstance: () => StatisticsUtil,
  onSubmitStatisticsEvent(eventId: string, eventKey: string, ...values: unknown[]): void {
    const { userRegion } = currentUserStore
    // In region `eu`, `HOME_SHARE` becomes `HOME_SHARE_eu`; without a region the key stays as it
    // is.
    const key = userRegion ? `${eventKey}_${userRegion}` : eventKey
    const service = phone.isAndroid ? AndroidReactModule : RNUPush
    void fire(key, () => service.onEventObjectStatistics(eventId, key, values))
  },
}
