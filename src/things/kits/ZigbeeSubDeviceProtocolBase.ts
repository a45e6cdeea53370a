import type { HasBattery } from '../protocol/abilities'
import { PROTOCOL, reportedNumber } from '../protocol/PROTOCOL'

/** The state of a device behind a Zigbee hub, which runs on a battery. */
export class ZigbeeSubDeviceProtocolBase extends PROTOCOL implements HasBattery {
  /** In percent. */
  @reportedNumber accessor battery: number | undefined
}
