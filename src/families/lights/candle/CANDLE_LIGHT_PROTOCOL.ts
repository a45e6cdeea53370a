import { observable } from 'mobx'
import { lookUp, toNumber } from '../../../core/util/outside'
import type { Params } from '../../../things/templates/template'
import { temperatureColor } from '../../../ui/colour/colour'
import type { Light } from '../../../ui/sliders/Lamp'
import { LIGHT_PROTOCOL } from '../shared/LIGHT_PROTOCOL'
import type { TabName, Tabs } from '../shared/settings'

export const candleModes = { color: 1, cold: 2, warm: 3, random: 4 } as const
export const maxBrightness = 5

/** The field that holds each param. */
const fields: Record<string, string> = {
  mode: 'MODE',
  shine: 'SHINE',
  bright: 'BRIGHT',
  colorR: 'COLOR_R',
  colorG: 'COLOR_G',
  colorB: 'COLOR_B',
}

/** The candle's look in each white, and while it flickers. */
export const toCandleLight = (mode: number, bright: number): Light => ({
  brightness: (100 * bright) / maxBrightness,
  color: temperatureColor(mode === candleModes.cold ? 100 : 0),
})

/** A candle that shows a colour or one of two whites, or flickers at random. */
export class CANDLE_LIGHT_PROTOCOL extends LIGHT_PROTOCOL {
  @observable accessor MODE: number = candleModes.warm
  /** "on" while the candle flashes. */
  @observable accessor SHINE = 'off'
  /** 1 to 5. */
  @observable accessor BRIGHT = maxBrightness
  @observable accessor COLOR_R = 255
  @observable accessor COLOR_G = 0
  @observable accessor COLOR_B = 0

  protected override updateParam(key: string, value: any, params: Params): void {
    const field = lookUp(fields, key)
    if (field === 'SHINE') this.SHINE = value
    else if (field) Object.assign(this, { [field]: toNumber(value, (this as Params)[field]) })
    else super.updateParam(key, value, params)
  }

  /** "color" while the candle shows a colour; undefined while it shows a white or flickers. */
  get shownKind(): TabName | undefined {
    return this.MODE === candleModes.color ? 'color' : undefined
  }
  /** The colour and brightness of the candle while it shows a white or flickers. */
  get sceneLight(): Light {
    return toCandleLight(this.MODE, this.BRIGHT)
  }
  getTabs(): Tabs {
    return {
      color: {
        value: { r: this.COLOR_R, g: this.COLOR_G, b: this.COLOR_B },
        toParams: (_, { value: { r, g, b } }) => ({
          mode: candleModes.color,
          bright: maxBrightness,
          colorR: r,
          colorG: g,
          colorB: b,
        }),
      },
    }
  }
}
