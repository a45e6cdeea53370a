import { readNoticed } from '../../../things/kits/readings/states'
import { WIFI_SENSOR_PROTOCOL } from '../shared/WIFI_SENSOR_PROTOCOL'

export class WIFI_MOTION_PROTOCOL extends WIFI_SENSOR_PROTOCOL {
  /** 1 or 0. */
  get motion(): unknown {
    return this.params['motion']
  }
  get light(): unknown {
    return this.params['light']
  }
  isOn(): boolean {
    return readNoticed(this.motion) === true
  }
}
