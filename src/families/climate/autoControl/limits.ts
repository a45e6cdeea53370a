import { isRecord, toList } from '../../../core/util/outside'

// What a device's state needs of them: it is loaded with every device type, `AutoMode` with the editors alone.

export type RelayState = 'on' | 'off'

/** What a relay does beyond a limit, in the words of the older switch and of the newer. */
export interface Target {
  targetHigh?: number
  targetLow?: number
  high?: number
  low?: number
  reaction: { switch: RelayState }
}
/** Limits as far as anybody can read them. */
export const readLimits = (targets: unknown): Target[] =>
  toList<Target>(targets).filter((one) => isRecord(one) && isRecord(one.reaction))
export const getHigh = ({ targetHigh, high }: Target): number | undefined => targetHigh ?? high
export const getLow = ({ targetLow, low }: Target): number | undefined => targetLow ?? low
