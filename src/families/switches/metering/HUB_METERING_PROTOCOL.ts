import type { Params } from '../../../things/templates/template'
import { NEW_CHANNEL_SWITCH_PROTOCOL } from '../flatKeys/NEW_CHANNEL_SWITCH_PROTOCOL'
import { measured } from './measured'

/** Switches behind a hub with one meter for all their channels. */
export class HUB_METERING_PROTOCOL extends measured(NEW_CHANNEL_SWITCH_PROTOCOL) {
  /** Whether a channel is on; without `index` the only one of the device. */
  getSwitchStatus(index = 0): boolean {
    return this.indexOnSwitches(index + 1)[index]!
  }
  override toggleIndex(index = 0, isOn?: boolean): Params {
    return super.toggleIndex(index, isOn)
  }
  /** The command that turns all channels off if any is on, and otherwise on. */
  toggleAllSwitchParams(): Params {
    return this.turnAll(!this.isOn())
  }
}
