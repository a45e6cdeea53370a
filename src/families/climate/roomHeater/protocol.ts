import { observable } from 'mobx'
import { APPLIANCE_PROTOCOL } from '../appliance/APPLIANCE_PROTOCOL'

const unknown = '--'

/** A heater for a room. */
export class MIDEA_MIDEA_HEATER_PROTOCOL extends APPLIANCE_PROTOCOL {
  protected override readonly powerKey = 'power'
  protected override readonly fields = ['cur_temperature', 'running_time']
  @observable accessor cur_temperature: number | string = unknown
  /** In minutes. */
  @observable accessor running_time: number | string = unknown
}
