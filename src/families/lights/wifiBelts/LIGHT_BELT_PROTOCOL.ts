import { readNumber } from '../../../core/util/outside'
import { reportedAs } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import type { Rgb } from '../../../ui/colour/colour'
import type { Light } from '../../../ui/sliders/Lamp'
import { MODE_LIGHT_PROTOCOL } from '../shared/MODE_LIGHT_PROTOCOL'
import type { TabName, Tabs } from '../shared/settings'
import { findMode } from './modes'

/** The mode for a single colour or white. */
export const plainMode = 1
/** The mode in which the LED strip follows music. */
export const musicMode = 12
/** The values of `light_type`. */
const lights = { color: 1, white: 2 }

/** The state of LED strips (“belts”) with Wi-Fi. */
export class LIGHT_BELT_PROTOCOL extends MODE_LIGHT_PROTOCOL {
  @reportedAs(readNumber) accessor colorR = 1
  @reportedAs(readNumber) accessor colorG = 1
  @reportedAs(readNumber) accessor colorB = 1
  /** From cold (0) to warm; pages count the other way. */
  @reportedAs(readNumber) accessor temperature = 0

  get color(): Rgb {
    return { r: this.colorR, g: this.colorG, b: this.colorB }
  }

  getSetModeParams(mode: number): Params {
    return { mode }
  }
  getColorWheelParams(color: { colorR: number; colorG: number; colorB: number }): Params {
    return { mode: plainMode, light_type: lights.color, ...color }
  }
  /** The white as pages show it, from warm (0) to cold. */
  get white(): number {
    return 100 - this.temperature
  }
  getWhiteParams(white: number): Params {
    return { mode: plainMode, light_type: lights.white, temperature: 100 - white }
  }

  /** Whether the LED strip shows a colour or white; undefined while an animated mode runs. */
  get shownKind(): TabName | undefined {
    if (this.mode !== plainMode) return undefined
    return this.light_type === lights.color ? 'color' : 'white'
  }
  /** The light in which pages draw the LED strip while an animated mode runs. */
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
        value: this.white,
        toParams: ({ brightness, value }) => ({
          ...(value !== undefined && this.getWhiteParams(value)),
          ...toBright(brightness),
        }),
      },
    }
  }
}
