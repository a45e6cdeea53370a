import { observable } from 'mobx'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'

/** What a climate sensor behind a Zigbee hub reports, in hundredths. */
export class ZIGBEE_TEMP_HUMIDITY_PROTOCOL extends PROTOCOL {
  protected override readonly fields = ['temperature', 'humidity', 'unit', 'battery']
  @observable accessor temperature: number | string = ''
  @observable accessor humidity: number | string = ''
  /** "c" or "f" */
  @observable accessor unit = 'c'
  @observable accessor battery: number | undefined
}
