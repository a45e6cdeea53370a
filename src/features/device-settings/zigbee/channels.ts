import { isRecord, toList } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'

export interface ZigbeeChannel {
  channel: number
  /** How free it is of other radios, 0 to 100. */
  quality: number
}

/** The channels as the hub has last measured them. */
export const getChannels = ({ params }: Thing): readonly ZigbeeChannel[] =>
  toList<ZigbeeChannel>(params['zigbeeChannels']).filter(isRecord)

/** How good a channel is, in one word. */
export type Level = 'good' | 'fair' | 'poor'
export function getLevel(quality: number): Level {
  if (quality >= 70) return 'good'
  return quality >= 40 ? 'fair' : 'poor'
}
