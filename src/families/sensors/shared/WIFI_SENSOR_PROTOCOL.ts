import { readNumber } from '../../../core/util/outside'
import { readNoticed } from '../../../things/kits/readings/states'
import type { HasBattery } from '../../../things/protocol/abilities'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'

/** The state of a sensor with Wi-Fi, which needs no hub and can be armed. */
export class WIFI_SENSOR_PROTOCOL extends PROTOCOL implements HasBattery {
  get battery(): number | undefined {
    return readNumber(this.params['battery'])
  }
  /** Whether the sensor is armed; undefined until it has reported that. */
  get defense(): boolean | undefined {
    return readNoticed(this.params['defense'])
  }
}
