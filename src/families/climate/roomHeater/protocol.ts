import { reported } from '../../../things/protocol/PROTOCOL'
import { APPLIANCE_PROTOCOL } from '../../../things/kits/appliance/APPLIANCE_PROTOCOL'

const unknown = '--'

/** A heater for a room. */
export class MIDEA_MIDEA_HEATER_PROTOCOL extends APPLIANCE_PROTOCOL {
  protected override readonly powerKey = 'power'
  @reported accessor cur_temperature: number | string = unknown
  /** In minutes. */
  @reported accessor running_time: number | string = unknown
}
