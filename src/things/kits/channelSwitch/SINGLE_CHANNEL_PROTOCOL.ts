import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import type { Params } from '../../templates/template'
import { MULTIPLE_CHANNEL_PROTOCOL } from './MULTIPLE_CHANNEL_PROTOCOL'
import { toFirstPowerOn } from './records'

/** The state of devices with one channel, whose params are single values: `switch`, `startup`. */
export class SINGLE_CHANNEL_PROTOCOL extends MULTIPLE_CHANNEL_PROTOCOL {
  /** Stores a reported value, also in the lists that devices with several channels have. */
  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'switch') super.updateParam('switches', [{ outlet: 0, switch: value }], params)
    if (key === 'startup') this.powerOnOffParams = toFirstPowerOn(value)
    super.updateParam(key, value, params)
  }

  override toggle(isOn: boolean): Params {
    return { switch: isOn ? 'off' : 'on' }
  }
  override updateToWatch(): Params {
    return { switch: this.isOn() ? 'on' : 'off' }
  }
  override getToggleApi(): string {
    return mdnsPath.LAN_CONTROL_SWITCH
  }
}
