import { vibrate } from '../../native/services'
import { currentUserStore } from '../session/CurrentUserStore'

export const VIBRATE_DURING = 200

const manager = {
  /** Confirms a device's answer to the finger, where the device type and the user want it. */
  vibrate(thing: { template?: { vibrate?: boolean } }): void {
    if (thing.template?.vibrate && currentUserStore.isVibrate) vibrate(VIBRATE_DURING)
  },
}

export const VibrateManager = { getInstance: () => manager }
