import { observable, runInAction } from 'mobx'
import { StorageKeys } from '../../../../core/storage/StorageKeys'
import type { Params } from '../../../../things/templates/template'
import { RADIO_FAN_PROTOCOL } from '../RADIO_FAN_PROTOCOL'

/** Codes count up from here, in this order. */
const firstCode = 32
const types: readonly string[] = [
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
/** Brightness and white, from warm (1) to cool, of each light effect. */
const effects: Record<string, readonly [bright: number, colorTemp: number]> = {
  [StorageKeys.WHITE_LIGHT]: [100, 100],
  [StorageKeys.MIDDLE_LIGHT]: [100, 50],
  [StorageKeys.WARM_LIGHT]: [100, 1],
  [StorageKeys.NIGHT_LIGHT]: [10, 1],
}

/** A ceiling fan with six speeds, three ways of blowing, and a lamp that can be dimmed. */
export class CEILING_FAN_PROTOCOL extends RADIO_FAN_PROTOCOL {
  /** What it was told last. */
  @observable accessor lightValue = 100
  @observable accessor colorTempValue = 50
  @observable accessor windGear = 1

  getCmdAndParam(type: string): { cmd: number; param: number[] } {
    const index = types.indexOf(type)
    if (index < 0) throw new Error(`the fan knows no ${type}`)
    return { cmd: firstCode + index, param: this.getParam(type) }
  }
  private getParam(type: string): number[] {
    if (type === StorageKeys.LIGHT) return [this.lightValue]
    if (type === StorageKeys.COLOR_TEMP) return [this.colorTempValue]
    if (type === StorageKeys.WIND_GEAR) return [this.windGear]
    return [0, ...(effects[type] ?? [])]
  }
  toggleIndex(type: string): Params {
    const { cmd, param } = this.getCmdAndParam(type)
    return this.encode(cmd, param)
  }

  keep(values: Partial<Pick<CEILING_FAN_PROTOCOL, 'lightValue' | 'colorTempValue' | 'windGear'>>): void {
    runInAction(() => Object.assign(this, values))
  }
}
