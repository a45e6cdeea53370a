import type { ReportsFaults } from '../../../things/protocol/abilities'
import { reported, reportedAs, reportedNumber } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { SWITCHED_PROTOCOL } from '../../../things/kits/SWITCHED_PROTOCOL'
import { type FaultCode, readFault } from '../../../things/kits/appliance/fault'

/** The range of the target temperature, in degrees Celsius. */
export const lowestTarget = 35
export const highestTarget = 75
/** The `type` of heaters with a tank. */
const withTank = '0xE2'

/** A heater with a tank, or one that heats the water as it runs. */
export class MIDEA_WATER_HEATER_PROTOCOL extends SWITCHED_PROTOCOL implements ReportsFaults {
  protected override get switchKey() {
    return 'power'
  }
  @reported accessor type = withTank
  @reportedAs(readFault) accessor error_code: FaultCode | undefined
  /** The target temperature. */
  @reportedNumber accessor temperature: number | undefined
  @reportedNumber accessor cur_temperature: number | undefined
  /** "on" while a heater with a tank heats. */
  @reported accessor hot_power = 'off'
  /** "on" while the heater only keeps the water warm. */
  @reported accessor warm_power = 'off'
  /** "on" while a heater without a tank heats. */
  @reported accessor feedback = 'off'
  /** Hours and minutes until the water is warm. */
  @reportedNumber accessor end_time_hour: number | undefined
  @reportedNumber accessor end_time_minute: number | undefined

  /** Reads the power also from `switch`, as timers name it, if the param `power` is missing. */
  protected override updateParam(key: string, value: any, params: Params): void {
    const isPower = key === 'switch' && !(this.switchKey in params)
    super.updateParam(isPower ? this.switchKey : key, value, params)
  }
  get isError(): boolean {
    return this.error_code !== undefined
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
