import type { Thing } from '../../../things/model/Thing'
import { SINGLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/SINGLE_CHANNEL_PROTOCOL'
import { reportedRecord, type Unread } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { measured } from './measured'

/** A switch with a meter. */
export class POWER_METERING_SWITCH_PROTOCOL extends measured(SINGLE_CHANNEL_PROTOCOL) {
  /** The allowed range of the limits, in hundredths of the unit. */
  @reportedRecord() accessor threshold: Unread = {}

  constructor(params: Params, thing: Thing) {
    super(params, thing)
    this.switches = this.switches.slice(0, 1)
    this.pulses = [{ outlet: 0, pulse: 'off', width: 500, switch: 'off' }]
    this.pulseWidth = 500
  }
}

/** A switch with a meter whose counter can be reset. It reports everything in hundredths. */
export class HOURLY_METERING_SWITCH_PROTOCOL extends POWER_METERING_SWITCH_PROTOCOL {
  getResetPowerUsageParams(): Params {
    return { resetPowerUsage: 1 }
  }
}
