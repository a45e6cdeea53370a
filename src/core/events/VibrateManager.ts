import { vibrate } from '../../native/services'
import { currentUserStore } from '../session/CurrentUserStore'

/** How long the phone vibrates, in ms. */
export const VIBRATE_DURING = 200

const manager = {
  /** Vibrates when a device has answered, if its type and the user's settings say so. */
  vibrate(thing: { template?: { vibrate?: boolean } }): void {
    if (thing.template?.vibrate && currentUserStore.isVibrate) vibrate(VIBRATE_DURING)
  },
}

export const VibrateManager = { getInstance: () => manager }
