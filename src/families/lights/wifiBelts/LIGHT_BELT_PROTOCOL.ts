import { observable } from 'mobx'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import type { Rgb } from '../../../ui/colour/colour'
import type { Light } from '../../../ui/sliders/Lamp'
import type { LightState } from '../shared/LightState'
import type { TabName, Tabs } from '../shared/settings'
import { findMode } from './modes'

/** In mode 1 the belt shines in one colour or in one white. */
export const plainMode = 1
export const musicMode = 12
const lights = { color: 1, white: 2 }

/** The state of belts that hang on the Wi-Fi. */
export class LIGHT_BELT_PROTOCOL extends PROTOCOL implements LightState {
  protected override readonly fields = [
    'mode',
    'light_type',
    'colorR',
    'colorG',
    'colorB',
    'temperature',
    'bright',
    'speed',
    'sensitive',
    'pulse',
    'pulseWidth',
  ]
  @observable accessor SWITCH = 'off'
  @observable accessor mode = plainMode
  @observable accessor light_type = lights.color
  @observable accessor colorR = 1
  @observable accessor colorG = 1
  @observable accessor colorB = 1
  /** From warm (0) to cold. */
  @observable accessor temperature = 0
  @observable accessor bright = 1
  @observable accessor speed = 1
  /** How well it hears the music. */
  @observable accessor sensitive = 1
  @observable accessor pulse = 'off'
  @observable accessor pulseWidth = 500

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'switch') this.SWITCH = value
    else super.updateParam(key, value, params)
  }

  isOn(): boolean {
    return this.SWITCH === 'on'
  }
  turnOn(): Params {
    return { switch: 'on' }
  }
  turnOff(): Params {
    return { switch: 'off' }
  }
  toggle(isOn: boolean): Params {
    return isOn ? this.turnOff() : this.turnOn()
  }
  get color(): Rgb {
    return { r: this.colorR, g: this.colorG, b: this.colorB }
  }

  getSetModeParams(mode: number): Params {
    return { mode }
  }
  getColorWheelParams(color: { colorR: number; colorG: number; colorB: number }): Params {
    return { mode: plainMode, light_type: lights.color, ...color }
  }
  getWhiteParams(temperature: number): Params {
    return { mode: plainMode, light_type: lights.white, temperature }
  }

  get shining(): TabName | undefined {
    if (this.mode !== plainMode) return undefined
    return this.light_type === lights.color ? 'color' : 'white'
  }
  get sceneLight(): Light {
    return { brightness: this.bright, color: findMode(this.mode)?.colors[0] ?? '#8E6BFF' }
  }
  getTabs(): Tabs {
    const toBright = (bright: number | undefined) => bright !== undefined && { bright }
    return {
      color: {
        brightness: this.bright,
        value: this.color,
        toParams: ({ brightness, value }) => ({
          ...(value && this.getColorWheelParams({ colorR: value.r, colorG: value.g, colorB: value.b })),
          ...toBright(brightness),
        }),
      },
      white: {
        brightness: this.bright,
        value: this.temperature,
        toParams: ({ brightness, value }) => ({
          ...(value !== undefined && this.getWhiteParams(value)),
          ...toBright(brightness),
        }),
      },
    }
  }
}
