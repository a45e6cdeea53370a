import { observable } from 'mobx'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { hubState } from '../../../things/kits/hub/hubState'
import type { Params } from '../../../things/templates/template'

const scanning = 'start'

/** The state of an electricity meter to which other meters connect. */
export class AMMETER_PROTOTOL extends hubState(MULTIPLE_CHANNEL_PROTOCOL) {
  @observable accessor scanState = ''

  get isScanning(): boolean {
    return this.scanState === scanning
  }
  getAddSubDevicesParams(): Params {
    return { add_sub_devices: scanning }
  }
  getAddSubDevicesApi(): string {
    return mdnsPath.LAN_CONTROL_ADD_SUB_DEVICES
  }
  /** The local path of the command for the indicator light. */
  getLanControlSLedOnline(): string {
    return mdnsPath.LAN_CONTROL_SLEDONLINE
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'add_sub_devices') this.scanState = value
    else super.updateParam(key, value, params)
  }
}
