/*
 * Keeps the reported state of a diffuser in observable numbers. A param whose key is in `names` is
 * read as a number into its field, and the others go on to the base class. The getters derive what
 * a view shows from these fields, with a default where nothing has been reported.
 */
import { observable } from 'mobx'
import { readNumber } from '../../../core/util/outside'
import type { Params } from '../../../things/templates/template'
import { rgbToHex } from '../../../ui/colour/colour'
import { SWITCHED_PROTOCOL } from '../../../things/kits/SWITCHED_PROTOCOL'

export const LIGHT_CYCLE = 1
export const LIGHT_COLOUR = 2
export const LIGHT_NIGHT = 3

/** The field for each param of the device. */
const names = {
  lightswitch: 'LIGHT_SWITCH',
  lightmode: 'LIGHT_MODE',
  lightRcolor: 'LIGHT_R_COLOR',
  lightGcolor: 'LIGHT_G_COLOR',
  lightBcolor: 'LIGHT_B_COLOR',
  lightbright: 'LIGHT_BRIGHT',
  water: 'WATER',
} as const
type Value = number | undefined

/** The state of an aroma diffuser with a light. */
export class AROMATHERAPY_PROTOCOL extends SWITCHED_PROTOCOL {
  @observable accessor LIGHT_SWITCH: Value
  @observable accessor LIGHT_MODE: Value
  @observable accessor LIGHT_R_COLOR: Value
  @observable accessor LIGHT_G_COLOR: Value
  @observable accessor LIGHT_B_COLOR: Value
  @observable accessor LIGHT_BRIGHT: Value
  @observable accessor WATER: Value

  protected override updateParam(key: string, value: any, params: Params): void {
    // `Object.hasOwn` ignores inherited keys, so a param called `toString` would go to the base
    // class.
    if (Object.hasOwn(names, key)) this[names[key as keyof typeof names]] = readNumber(value)
    else super.updateParam(key, value, params)
  }
  isLightOn(): boolean {
    return this.LIGHT_SWITCH === 1
  }
  /** Undefined until the device has reported it. */
  hasWater(): boolean | undefined {
    return this.WATER === undefined ? undefined : this.WATER !== 0
  }
  getColor(): string {
    // Each missing channel counts as 255, so a light that has reported no colour shows as white.
    return rgbToHex(this.LIGHT_R_COLOR ?? 255, this.LIGHT_G_COLOR ?? 255, this.LIGHT_B_COLOR ?? 255)
  }
  getBrightness(): number {
    return this.LIGHT_BRIGHT ?? 100
  }
}
