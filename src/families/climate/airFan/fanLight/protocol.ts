import { mdnsPath } from '../../../../connectivity/lan/mdnsPath'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import type { Params } from '../../../../things/templates/template'
import { fan, type FanGear, hasGear, lamp, toFan } from './gears'

/** A fan with a lamp. One of its four channels is the lamp, the other three control the fan. */
export class FAN_LIGHT_PROTOCOL extends MULTIPLE_CHANNEL_PROTOCOL {
  readonly isOneFan = true

  /** Whether the light is on; of a group, whether any is. */
  lightOn(): boolean {
    return this.indexOnSwitches(lamp + 1)[lamp]!
  }
  /** Whether the fan is on; of a group, whether any is. */
  fanOn(): boolean {
    return this.indexOnSwitches(fan + 1)[fan]!
  }
  /** Whether the fan runs in this gear. */
  getGearState(gear: FanGear): boolean {
    return hasGear(this.switches, gear)
  }

  /** The command that toggles the light. It leaves out the fan, which another phone may be changing. */
  getLightSwitch(isOn: boolean = this.lightOn()): Params {
    return { switches: [{ switch: isOn ? 'off' : 'on', outlet: lamp }] }
  }
  /** The command that toggles the fan. The gear is kept for the next time it is turned on. */
  getFanSwitch(isOn: boolean = this.fanOn()): Params {
    return { switches: [{ switch: isOn ? 'off' : 'on', outlet: fan }] }
  }
  /** The command that runs the fan in a gear. */
  getGear(gear: FanGear): Params {
    return { switches: toFan(gear) }
  }
  getLowGear(): Params {
    return this.getGear('low')
  }
  getMiddleGear(): Params {
    return this.getGear('middle')
  }
  getHighGear(): Params {
    return this.getGear('high')
  }

  /** Toggles one of the two channels that device lists show: the light or the fan. */
  override toggleIndex(index: number, isOn?: boolean): Params {
    return index === lamp ? this.getLightSwitch(isOn) : this.getFanSwitch(isOn)
  }
  /** Paths on the local network, for the commands of `toggleIndex`, `getLightSwitch` and `getFanSwitch`. */
  getToggleIndexApi(index: number): string {
    return index === lamp ? this.getLightSwitchApi() : this.getFanSwitchGearApi()
  }
  getLightSwitchApi(): string {
    return mdnsPath.LAN_CONTROL_LIGHTSWITCH
  }
  getFanSwitchGearApi(): string {
    return mdnsPath.LAN_CONTROL_FANSWITCHGear
  }
}
