import { wifiSettleTime } from '../../core/config/pairing'
import { CommonUtils } from '../../core/util/CommonUtils'

/** How often it is looked whether the phone is back, in ms. */
const interval = 500

let isAway = false
let count = 0

/**
 * The app has the phone on a device's own network. From there neither the cloud nor the home can be reached, and other
 * devices may be in the middle of being added.
 */
export const excursion = {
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
  /** Waits until the phone is at home, and asks again when it has left before there was an answer. */
  async askAtHome<T>(asker: { end: boolean }, ask: () => Promise<T | false>): Promise<T | false> {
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
