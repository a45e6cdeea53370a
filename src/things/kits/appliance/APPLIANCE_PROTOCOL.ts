import { observable } from 'mobx'
import type { Switched } from '../../protocol/abilities'
import { PROTOCOL } from '../../protocol/PROTOCOL'
import type { Params } from '../../templates/template'

/** An appliance with one param for on and off. */
export class APPLIANCE_PROTOCOL extends PROTOCOL implements Switched {
  /** The param that says whether the device is on. */
  protected readonly powerKey: string = 'switch'
  /** Undefined until the device has reported it. */
  @observable accessor power: string | undefined

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === this.powerKey) this.power = value
    else super.updateParam(key, value, params)
  }
  get isReported(): boolean {
    return this.power !== undefined
  }
  isOn(): boolean {
    return this.power === 'on'
  }
  turnOn(): Params {
    return { [this.powerKey]: 'on' }
  }
  turnOff(): Params {
    return { [this.powerKey]: 'off' }
  }
  toggle(isOn: boolean): Params {
    return isOn ? this.turnOff() : this.turnOn()
  }
}
