import { observable } from 'mobx'
import type { Params } from '../../../things/templates/template'
import { APPLIANCE_PROTOCOL } from '../appliance/APPLIANCE_PROTOCOL'

export const lowest = 35
export const highest = 75
const withTank = '0xE2'

/** A heater with a tank, or one that heats the water as it runs. */
export class MIDEA_WATER_HEATER_PROTOCOL extends APPLIANCE_PROTOCOL {
  protected override readonly powerKey = 'power'
  protected override readonly fields = [
    'type',
    'error_code',
    'temperature',
    'cur_temperature',
    'hot_power',
    'warm_power',
    'feedback',
    'end_time_hour',
    'end_time_minute',
  ]
  @observable accessor type = withTank
  @observable accessor error_code: number | string = 0
  @observable accessor temperature: number | undefined = undefined
  @observable accessor cur_temperature: number | undefined = undefined
  @observable accessor hot_power = 'off'
  @observable accessor warm_power = 'off'
  @observable accessor feedback = 'off'
  @observable accessor end_time_hour = 0
  @observable accessor end_time_minute = 0

  /** Its timers call the power another name, which counts where the first isn't said. */
  protected override updateParam(key: string, value: any, params: Params): void {
    const isPower = key === 'switch' && !(this.powerKey in params)
    super.updateParam(isPower ? this.powerKey : key, value, params)
  }
  get isError(): boolean {
    return ![0, 'none', undefined, null].includes(this.error_code)
  }
  hasTank(): boolean {
    return this.type === withTank
  }
  isHeating(): boolean {
    return this.isOn() && !this.isError && (this.hasTank() ? this.hot_power : this.feedback) === 'on'
  }
  setTemperature(temperature: number): Params {
    return { temperature }
  }
}
