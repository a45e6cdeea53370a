import type { TellsFaults } from '../../../things/protocol/abilities'
import { reported } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { APPLIANCE_PROTOCOL } from '../../../things/kits/appliance/APPLIANCE_PROTOCOL'

export const lowest = 35
export const highest = 75
const withTank = '0xE2'

/** A heater with a tank, or one that heats the water as it runs. */
export class MIDEA_WATER_HEATER_PROTOCOL extends APPLIANCE_PROTOCOL implements TellsFaults {
  protected override readonly powerKey = 'power'
  @reported accessor type = withTank
  @reported accessor error_code: number | string = 0
  @reported accessor temperature: number | undefined = undefined
  @reported accessor cur_temperature: number | undefined = undefined
  @reported accessor hot_power = 'off'
  @reported accessor warm_power = 'off'
  @reported accessor feedback = 'off'
  @reported accessor end_time_hour = 0
  @reported accessor end_time_minute = 0

  /** Its timers call the power another name, which counts where the first isn't said. */
  protected override updateParam(key: string, value: any, params: Params): void {
    const isPower = key === 'switch' && !(this.powerKey in params)
    super.updateParam(isPower ? this.powerKey : key, value, params)
  }
  get isError(): boolean {
    return ![0, '0', '', 'none', undefined, null].includes(this.error_code)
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
