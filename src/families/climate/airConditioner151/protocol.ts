import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { reported, reportedNumber } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { SWITCHED_PROTOCOL } from '../../../things/kits/SWITCHED_PROTOCOL'

export type Mode = 'auto' | 'cool' | 'heat' | 'dry' | 'fan'
/** The param of a swing: from side to side, or up and down. */
export type Swing = 'wind_swing_lr' | 'wind_swing_ud'
type OnOff = 'on' | 'off'

/** The range of the target temperature, in degrees Celsius. */
export const lowestTarget = 16
export const highestTarget = 30
/** The highest fan speed that can be chosen, in percent. A reported value above it means automatic. */
export const highestSpeed = 100
export const automaticSpeed = 102

/** An air conditioner that counts in half degrees and runs one countdown by itself. The methods return commands. */
export class AIR_CONDITIONER_PROTOCOL extends SWITCHED_PROTOCOL {
  protected override get switchKey() {
    return 'power'
  }
  @reported accessor mode: Mode | undefined
  /** The target temperature in whole degrees; `small_temperature` is added to it. */
  @reportedNumber accessor temperature: number | undefined
  /** The half degree of a target such as 21.5. Some devices report it as 0.5, others as 5 (tenths). */
  @reportedNumber accessor small_temperature: number | undefined
  @reportedNumber accessor wind_speed: number | undefined
  @reported accessor wind_swing_lr: OnOff | undefined
  @reported accessor wind_swing_ud: OnOff | undefined
  /** Whether a countdown runs after which it turns on, or off. */
  @reported accessor power_on_timer: OnOff = 'off'
  @reported accessor power_off_timer: OnOff = 'off'
  /** The lengths of these countdowns, in minutes. */
  @reportedNumber accessor power_on_time_value: number | undefined
  @reportedNumber accessor power_off_time_value: number | undefined
  @reportedNumber accessor indoor_temperature: number | undefined
  @reportedNumber accessor outdoor_temperature: number | undefined
  /** Whether it saves energy. No page uses it. */
  @reported accessor eco: unknown = undefined
  /** The device itself; of a group the first member, whose state the group shows. */
  readonly mainDeviceId: string

  constructor(params: Params, thing: Thing) {
    super(params, thing)
    this.mainDeviceId = thing.groupThing ? thing.mainDeviceId : thing.deviceid
  }
  get mainDeviceEntity(): Thing | undefined {
    return ThingsStore.findDeviceEntityById(this.mainDeviceId)
  }

  /** The target with its half degree, which some devices report as 0.5 and others as 5 tenths. */
  getTargetTemp(): number | undefined {
    const { temperature, small_temperature: part = 0 } = this
    return temperature === undefined ? undefined : temperature + (part >= 1 ? part / 10 : part)
  }
  setTargetTemp(target: number): Params {
    const temperature = Math.floor(target)
    return { temperature, small_temperature: target > temperature ? 0.5 : 0 }
  }
  getMinValue(): number {
    return lowestTarget
  }
  getMaxValue(): number {
    return highestTarget
  }

  /** Whether a countdown to the opposite of the present state is running. */
  get isCountingDown(): boolean {
    return (this.isOn() ? this.power_off_timer : this.power_on_timer) === 'on'
  }
  setMode(mode: Mode): Params {
    return { mode }
  }
  setWindSpeed(speed: number): Params {
    return { wind_speed: speed }
  }
  /** Turns a swing on or off. No page uses this. */
  setSwing(which: Swing): Params {
    const key = which === 'wind_swing_lr' ? which : 'wind_swing_ud'
    return { [key]: this[key] === 'on' ? 'off' : 'on' }
  }
  /** Starts a countdown of `hourIndex + 1` half hours to the opposite of the present state; action 0 cancels it. */
  setTimer(action: number, hourIndex: number): Params {
    if (action === 0) return { power_off_timer: 'off', power_on_timer: 'off' }
    const minutes = 30 * (hourIndex + 1)
    return this.isOn()
      ? { power_off_timer: 'on', power_off_time_value: minutes }
      : { power_on_timer: 'on', power_on_time_value: minutes }
  }
}
