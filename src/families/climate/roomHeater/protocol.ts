import { reportedNumber } from '../../../things/protocol/PROTOCOL'
import { APPLIANCE_PROTOCOL } from '../../../things/kits/appliance/APPLIANCE_PROTOCOL'

/** A heater for a room. */
export class MIDEA_MIDEA_HEATER_PROTOCOL extends APPLIANCE_PROTOCOL {
  protected override readonly powerKey = 'power'
  @reportedNumber accessor cur_temperature: number | undefined
  /** For how many minutes the heater has been on. */
  @reportedNumber accessor running_time: number | undefined
}
