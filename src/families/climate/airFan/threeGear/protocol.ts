import { observable } from 'mobx'
import { PROTOCOL } from '../../../../things/protocol/PROTOCOL'
import type { Params } from '../../../../things/templates/template'

/** A fan on its own foot, with three speeds, three winds and a head that turns. */
export class THREE_GEAR_FAN_PROTOCOL extends PROTOCOL {
  protected override readonly fields = ['fan', 'speed', 'mode', 'shake']
  @observable accessor fan = 'on'
  @observable accessor speed = 'slow'
  @observable accessor mode = 'normal'
  @observable accessor shake = 'on'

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
