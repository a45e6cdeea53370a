import type { Switched } from '../../../../things/protocol/abilities'
import { PROTOCOL, reported } from '../../../../things/protocol/PROTOCOL'
import type { Params } from '../../../../things/templates/template'

/** A fan on its own foot, with three speeds, three winds and a head that turns. */
export class THREE_GEAR_FAN_PROTOCOL extends PROTOCOL implements Switched {
  @reported accessor fan: string | undefined
  @reported accessor speed = 'slow'
  /** The kind of wind: "normal", "nature" or "sleep". */
  @reported accessor mode = 'normal'
  /** "on" while the fan's head turns. */
  @reported accessor shake = 'on'

  get isReported(): boolean {
    return this.fan !== undefined
  }
  isOn(): boolean {
    return this.fan === 'on'
  }
  turnOn(): Params {
    return { fan: 'on' }
  }
  turnOff(): Params {
    return { fan: 'off' }
  }
  toggle(isOn: boolean): Params {
    return isOn ? this.turnOff() : this.turnOn()
  }

  isShake(): boolean {
    return this.shake === 'on'
  }
  turnOnShake(): Params {
    return { shake: 'on' }
  }
  turnOffShake(): Params {
    return { shake: 'off' }
  }
  toggleShake(isShake: boolean): Params {
    return isShake ? this.turnOffShake() : this.turnOnShake()
  }
}
