import { isRecord, readNumber, toList } from '../../../core/util/outside'
import type { Quantity } from '../../../things/kits/readings/format'

// In a file of its own, because device types load it at the start; `AutoMode` is loaded only with the editors.

export type RelayState = 'on' | 'off'

/** Whether the app knows the reading that a stored rule follows. */
export const isQuantity = (reading: unknown): reading is Quantity => reading === 'temperature' || reading === 'humidity'

/** What a relay does beyond a limit, in the words of the older switch and of the newer. */
export interface Target {
  targetHigh?: number
  targetLow?: number
  high?: number
  low?: number
  reaction: { switch: RelayState }
}
/** The readable limits of a stored rule. */
export const readLimits = (targets: unknown): Target[] =>
  toList<Target>(targets).filter((one) => isRecord(one) && isRecord(one.reaction))
/** The reading above which the relay reacts; undefined without an upper limit. */
export const getHigh = ({ targetHigh, high }: Target): number | undefined => readNumber(targetHigh ?? high)
/** The reading below which the relay reacts; undefined without a lower limit. */
export const getLow = ({ targetLow, low }: Target): number | undefined => readNumber(targetLow ?? low)
