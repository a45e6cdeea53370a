import { observable } from 'mobx'
import { APPLIANCE_PROTOCOL } from '../appliance/APPLIANCE_PROTOCOL'
import type { BathFunction } from './functions'

/** The heater in a bathroom's ceiling: five functions and a switch for all of them. */
export class BATH_HEATER_PROTOCOL extends APPLIANCE_PROTOCOL {
  protected override readonly powerKey = 'mainswitch'
  protected override readonly fields = ['light', 'wind', 'aeration', 'warm1', 'warm2', 'temperature']
  @observable accessor light = 0
  @observable accessor wind = 0
  @observable accessor aeration = 0
  @observable accessor warm1 = 0
  @observable accessor warm2 = 0
  @observable accessor temperature: number | undefined = undefined

  isFunctionOn(name: BathFunction): boolean {
    return this[name] === 1
  }
}
