import { observable } from 'mobx'
import { ZigbeeSubDeviceProtocolBase } from '../../../things/kits/ZigbeeSubDeviceProtocolBase'

/** What a climate sensor behind a Zigbee hub reports, in hundredths. */
export class ZIGBEE_TEMP_HUMIDITY_PROTOCOL extends ZigbeeSubDeviceProtocolBase {
  protected override readonly fields = [
    'temperature',
    'humidity',
    'unit',
    'tempUnit',
    'tempComfortStatus',
    'humiComfortStatus',
    'battery',
  ]
  @observable accessor temperature: number | string = ''
  @observable accessor humidity: number | string = ''
  /** "c" or "f" */
  @observable accessor unit = 'c'
  /** The same of sensors with a display: 1 is Fahrenheit. */
  @observable accessor tempUnit: number | undefined
  /** What the sensor itself thinks: 1 is cold, 2 hot. */
  @observable accessor tempComfortStatus: number | undefined
  /** 1 is dry, 2 damp. */
  @observable accessor humiComfortStatus: number | undefined
}
