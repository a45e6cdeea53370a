import { readNoticed } from '../../../things/kits/readings/states'
import { WIFI_SENSOR_PROTOCOL } from '../shared/WIFI_SENSOR_PROTOCOL'

/** The state of a Wi-Fi motion sensor. */
export class WIFI_MOTION_PROTOCOL extends WIFI_SENSOR_PROTOCOL {
  /** 1 while the sensor notices movement, else 0. */
  get motion(): unknown {
    return this.params['motion']
  }
  /** 1 while it is light, else 0; undefined if the sensor doesn't measure that. */
  get light(): unknown {
    return this.params['light']
  }
  /** Whether the sensor notices movement. */
  isOn(): boolean {
    return readNoticed(this.motion) === true
  }
}
