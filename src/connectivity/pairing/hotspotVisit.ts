import { wifiSettleTime } from '../../core/config/pairing'
import { CommonUtils } from '../../core/util/CommonUtils'

/** How often to check whether the phone is back, in ms. */
const interval = 500

let isAway = false
/** How often the phone has left the home Wi-Fi. */
let count = 0

/**
 * Remembers whether the app has connected the phone to a device's own Wi-Fi network. From there it reaches neither the cloud
 * nor devices in the home, so requests to these must wait.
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
  /**
   * Calls `ask` once the phone is back on the home Wi-Fi; again if the phone has left it before the answer came. Gives up when
   * `isWanted` gives false.
   */
  async askWhenHome<T>(isWanted: () => boolean, ask: () => Promise<T | false>): Promise<T | false> {
    while (isWanted()) {
      if (!isAway) {
        const before = count
        const answer = await ask().catch(() => false as const)
        if (answer || count === before) return answer
      }
      while (isAway && isWanted()) await CommonUtils.sleep(interval)
      await CommonUtils.sleep(wifiSettleTime)
    }
    return false
  },
}
