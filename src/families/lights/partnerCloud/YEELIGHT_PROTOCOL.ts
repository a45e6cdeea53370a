import { toNumber, toRecord } from '../../../core/util/outside'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import type { Rgb } from '../../../ui/colour/colour'
import type { LightState } from '../shared/LightState'
import { mergeLight } from '../shared/lightValues'
import type { TabName, Tabs } from '../shared/settings'
import { toKelvin, toTemperature } from './kelvin'

/** The range of white in kelvin. */
export const yeelightKelvin = [1700, 6500] as const
/** The kinds of light that each device type has. */
const tabsOfType: Record<number, readonly TabName[]> = { 196: ['color'], 197: ['white'], 198: ['color', 'white'] }

/** A light in another maker's cloud, which has its own names for the params. */
export class YEELIGHT_PROTOCOL extends PROTOCOL implements LightState {
  /** The light reports either colour or white; the other one's last value is kept for its tab. */
  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'switch') return super.updateParam('on', value === 'on', params) // from scenes
    if (key !== 'color') return super.updateParam(key, value, params)
    const color = toRecord(value)
    this.params['color'] = { ...this.params['color'], ...color, isWhite: color['spectrumRGB'] === undefined }
  }

  get on(): boolean {
    return this.params['on'] === true
  }
  get isReported(): boolean {
    return this.params['on'] !== undefined
  }
  isOn(): boolean {
    return this.on
  }
  turnOn(): Params {
    return { on: true }
  }
  turnOff(): Params {
    return { on: false }
  }
  /** The params that turn the light off if `isOn`, else on. */
  toggle(isOn: boolean): Params {
    return isOn ? this.turnOff() : this.turnOn()
  }

  get brightness(): number {
    return toNumber(this.params['brightness'], 100)
  }
  getBrightnessParams(brightness: number): Params {
    return { brightness }
  }
  /** Colour and white as the maker's cloud stores them: the colour as one number, the white in kelvin. */
  get color(): { spectrumRGB: number; temperature: number; isWhite?: boolean } {
    return mergeLight({ spectrumRGB: 0xffffff, temperature: 4000 }, this.params['color'])
  }
  /** Splits a colour that is stored as one number. */
  colorTranslate(value: number): Rgb {
    return { r: (value >> 16) & 255, g: (value >> 8) & 255, b: value & 255 }
  }
  getColorParams({ r, g, b }: Rgb): Params {
    return { color: { spectrumRGB: r * 65_536 + g * 256 + b } }
  }
  /** Converts kelvin to a white from warm (0) to cold (100). */
  colorTempTranslate(temperature: number): number {
    return toTemperature(temperature, yeelightKelvin)
  }
  /** The params for a white from warm (0) to cold (100). */
  getColorTempParams(value: number): Params {
    return { color: { temperature: toKelvin(value, yeelightKelvin) } }
  }

  /** Whether the light shows a colour or white. */
  get shownKind(): TabName | undefined {
    const own = tabsOfType[this.thing.uiid] ?? tabsOfType[198]!
    return own.length > 1 ? (this.color.isWhite ? 'white' : 'color') : own[0]
  }
  getTabs(): Tabs {
    const { brightness, color } = this
    const toBright = (value: number | undefined) => value !== undefined && this.getBrightnessParams(value)
    const tabs = {
      color: {
        brightness,
        value: this.colorTranslate(color.spectrumRGB),
        toParams: (change) => ({
          ...(change.value && this.getColorParams(change.value)),
          ...toBright(change.brightness),
        }),
      },
      white: {
        brightness,
        value: this.colorTempTranslate(color.temperature),
        toParams: (change) => ({
          ...(change.value !== undefined && this.getColorTempParams(change.value)),
          ...toBright(change.brightness),
        }),
      },
    } satisfies Tabs
    return Object.fromEntries((tabsOfType[this.thing.uiid] ?? tabsOfType[198]!).map((name) => [name, tabs[name]]))
  }
}
