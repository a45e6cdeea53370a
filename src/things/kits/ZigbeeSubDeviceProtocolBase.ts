import { observable } from 'mobx'
import { PROTOCOL } from '../protocol/PROTOCOL'

/** The state of a device behind a Zigbee hub, which runs on a battery. A type adds the keys that it reports to `fields`. */
export class ZigbeeSubDeviceProtocolBase extends PROTOCOL {
  protected override readonly fields: readonly string[] = ['battery']
  /** In percent. */
  @observable accessor battery: number | undefined
}
