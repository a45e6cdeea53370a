import { observableRef, runInAction } from 'mobx'
import { StorageKeys } from '../../../../core/storage/StorageKeys'
import type { PairsByCall } from '../../../../things/protocol/abilities'
import type { Params } from '../../../../things/templates/template'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { RADIO_FAN_PROTOCOL } from '../RADIO_FAN_PROTOCOL'
import { effects, type FanLamp, type FanState, readState } from './FanState'

/** The code of the first of the `keyTypes`; the others follow in their order. */
const firstCode = 32
const keyTypes: readonly string[] = [
  StorageKeys.SWITCH,
  StorageKeys.FAN_SWITCH_OFF,
  StorageKeys.LIGHT_SWITCH,
  StorageKeys.TIMER,
  StorageKeys.SEND_PAIR_CODE,
  StorageKeys.SILENCE,
  StorageKeys.LIGHT,
  StorageKeys.COLOR_TEMP,
  StorageKeys.AUXILIARY_LIGHT_LAMP,
  StorageKeys.WIND_DEFLECTOR,
  StorageKeys.WIND_GEAR,
  StorageKeys.POSITIVE_WIND,
  StorageKeys.NEGATIVE_WIND,
  StorageKeys.NATURE_WIND,
  StorageKeys.WHITE_LIGHT,
  StorageKeys.WARM_LIGHT,
  StorageKeys.MIDDLE_LIGHT,
  StorageKeys.NIGHT_LIGHT,
  StorageKeys.GEAR,
  StorageKeys.WIND_DIRECTION,
  StorageKeys.LIGHT_EFFECT,
]

/** A ceiling fan with six speeds, three ways of blowing, and a lamp that can be dimmed. */
export class CEILING_FAN_PROTOCOL extends RADIO_FAN_PROTOCOL implements PairsByCall {
  /** The last commands to the lamp since the app started, for fans without a remembered state. */
  @observableRef private accessor lastLamp: Partial<FanLamp> = {}

  /** The lamp's brightness and white, by the last commands. */
  get lamp(): FanLamp {
    const isKnown = DeviceFunctionCreator.isSupportindFanFunctionCheckOrNot(this.thing)
    const state: FanState = isKnown ? readState(this.thing) : this.lastLamp
    const { lightValue = 100, colorTempValue = 50 } = { ...effects[String(state.lightEffect)], ...state }
    return { lightValue, colorTempValue }
  }
  /** Remembers the values of a command to the lamp, as the fan doesn't report them. */
  rememberLamp(lamp: Partial<FanLamp>): void {
    runInAction(() => (this.lastLamp = { ...this.lastLamp, ...lamp }))
  }

  /** The code and parameters of a key; only sliders and gears need a `value`. */
  getCmdAndParam(type: string, value = 0): { cmd: number; param: number[] } {
    const index = keyTypes.indexOf(type)
    if (index < 0) throw new Error(`the fan knows no ${type}`)
    const effect = effects[type]
    return { cmd: firstCode + index, param: [value, ...(effect ? [effect.lightValue, effect.colorTempValue] : [])] }
  }
  /** The command by which a fan learns to obey this phone. */
  getPairParams(): Params {
    return this.toggleIndex(StorageKeys.SEND_PAIR_CODE)
  }
  /** The command for a key. */
  toggleIndex(type: string, value?: number): Params {
    const { cmd, param } = this.getCmdAndParam(type, value)
    return this.encode(cmd, param)
  }
}
