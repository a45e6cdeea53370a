import { reportedNumber } from '../../../things/protocol/PROTOCOL'
import { SWITCHED_PROTOCOL } from '../../../things/kits/SWITCHED_PROTOCOL'

/** A heater for a room. */
export class MIDEA_MIDEA_HEATER_PROTOCOL extends SWITCHED_PROTOCOL {
  protected override get switchKey() {
    return 'power'
  }
  @reportedNumber accessor cur_temperature: number | undefined
  /** For how many minutes the heater has been on. */
  @reportedNumber accessor running_time: number | undefined
}
