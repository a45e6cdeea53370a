import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import type { LightState } from './LightState'
import type { Tabs } from './settings'

/** The state of a light that says "on" or "off" in one of its params. Its commands are made here and sent by the caller. */
export abstract class LIGHT_PROTOCOL extends PROTOCOL implements LightState {
  protected get switchKey(): 'switch' | 'state' {
    return 'switch'
  }
  isOn(): boolean {
    return this.params[this.switchKey] === 'on'
  }
  turnOn(): Params {
    return { [this.switchKey]: 'on' }
  }
  turnOff(): Params {
    return { [this.switchKey]: 'off' }
  }
  toggle(): Params {
    return this.isOn() ? this.turnOff() : this.turnOn()
  }
  abstract getTabs(): Tabs
}
