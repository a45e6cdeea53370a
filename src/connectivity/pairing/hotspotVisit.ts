import { wifiSettleTime } from '../../core/config/pairing'
import { CommonUtils } from '../../core/util/CommonUtils'

/** How often to check whether the phone is back, in ms. */
const interval = 500

let isAway = false
let count = 0

/**
 * Whether the app has taken the phone to a device's own network. From there it reaches neither the cloud nor the home, where
 * other devices may be in the middle of being added.
 */
export const hotspotVisit = {
  get isAway(): boolean {
    return isAway
  },
  begin(): void {
    if (!isAway) count++
    isAway = true
  },
  end(): void {
    isAway = false
  },
  /** Asks once the phone is back on the home Wi-Fi, and again if it has left before the answer came. */
  async askWhenHome<T>(asker: { end: boolean }, ask: () => Promise<T | false>): Promise<T | false> {
    while (!asker.end) {
      if (!isAway) {
        const before = count
        const answer = await ask().catch(() => false as const)
        if (answer || count === before) return answer
      }
      while (isAway && !asker.end) await CommonUtils.sleep(interval)
      await CommonUtils.sleep(wifiSettleTime)
    }
    return false
  },
}
