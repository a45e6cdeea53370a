import type { Switched } from '../protocol/abilities'
import { PROTOCOL } from '../protocol/PROTOCOL'
import type { Params } from '../templates/template'

/** The state of devices that have a single param for on and off. */
export class SWITCHED_PROTOCOL extends PROTOCOL implements Switched {
  /** The param for on and off. */
  protected get switchKey(): string {
    return 'switch'
  }
  get isReported(): boolean {
    return this.getReported(this.switchKey) !== undefined
  }
  isOn(): boolean {
    return this.getReported(this.switchKey) === 'on'
  }
  turnOn(): Params {
    return { [this.switchKey]: 'on' }
  }
  turnOff(): Params {
    return { [this.switchKey]: 'off' }
  }
  toggle(isOn = this.isOn()): Params {
    return isOn ? this.turnOff() : this.turnOn()
  }
}
