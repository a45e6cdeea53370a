import { reportedNumber } from '../../../things/protocol/PROTOCOL'
import { SWITCHED_PROTOCOL } from '../../../things/kits/SWITCHED_PROTOCOL'
import { type BathFunction, bathFunctions } from './functions'

/** The heater in a bathroom's ceiling: five functions and a switch for all of them. */
export class BATH_HEATER_PROTOCOL extends SWITCHED_PROTOCOL {
  protected override get switchKey() {
    return 'mainswitch'
  }
  /** The five functions, each 1 while it is on: lamp, fan, fresh air, and warm air in two strengths. */
  @reportedNumber accessor light: number | undefined
  @reportedNumber accessor wind: number | undefined
  @reportedNumber accessor aeration: number | undefined
  @reportedNumber accessor warm1: number | undefined
  @reportedNumber accessor warm2: number | undefined
  /** Of the room, in °C. */
  @reportedNumber accessor temperature: number | undefined

  /** The main switch may be "off" while a function runs; turning it off again stops that function. */
  override isOn(): boolean {
    return super.isOn() || bathFunctions.some((name) => this.isFunctionOn(name))
  }
  isFunctionOn(name: BathFunction): boolean {
    return this[name] === 1
  }
}
