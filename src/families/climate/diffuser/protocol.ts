import { observable } from 'mobx'
import type { Params } from '../../../things/templates/template'
import { rgbToHex } from '../../../ui/colour/colour'
import { APPLIANCE_PROTOCOL } from '../../../things/kits/appliance/APPLIANCE_PROTOCOL'

export const LIGHT_CYCLE = 1
export const LIGHT_COLOUR = 2
export const LIGHT_NIGHT = 3

/** What the device calls its values. */
const names = {
  lightswitch: 'LIGHT_SWITCH',
  lightmode: 'LIGHT_MODE',
  lightRcolor: 'LIGHT_R_COLOR',
  lightGcolor: 'LIGHT_G_COLOR',
  lightBcolor: 'LIGHT_B_COLOR',
  lightbright: 'LIGHT_BRIGHT',
  water: 'WATER',
} as const
type Value = number | string | undefined

const toNumber = (value: Value): number => Number.parseInt(String(value), 10) || 0

/** An aroma diffuser with a light of its own. */
export class AROMATHERAPY_PROTOCOL extends APPLIANCE_PROTOCOL {
  @observable accessor LIGHT_SWITCH: Value = undefined
  @observable accessor LIGHT_MODE: Value = undefined
  @observable accessor LIGHT_R_COLOR: Value = 255
  @observable accessor LIGHT_G_COLOR: Value = 255
  @observable accessor LIGHT_B_COLOR: Value = 255
  @observable accessor LIGHT_BRIGHT: Value = 100
  @observable accessor WATER: Value = undefined

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key in names) this[names[key as keyof typeof names]] = value
    else super.updateParam(key, value, params)
  }
  isLightOn(): boolean {
    return this.LIGHT_SWITCH === 1
  }
  hasWater(): boolean {
    return this.WATER !== 0
  }
  getColor(): string {
    return rgbToHex(toNumber(this.LIGHT_R_COLOR), toNumber(this.LIGHT_G_COLOR), toNumber(this.LIGHT_B_COLOR))
  }
  getBrightness(): number {
    return toNumber(this.LIGHT_BRIGHT)
  }
}
