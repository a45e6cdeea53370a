import type { Params } from '../../../things/templates/template'
import { type Rgb, temperatureColor } from '../../../ui/colour/colour'
import type { Light } from '../../../ui/sliders/Lamp'
import { LAN_TWO_COLOR_LIGHT_PROTOCOL } from '../bulbs/lanLight'
import { colorFrame, whiteFrame } from '../shared/lightFrames'
import { readLook } from '../shared/lightScenes'
import { mergeLight } from '../shared/lightValues'
import type { Tab, TabName, Tabs } from '../shared/settings'
import { findPartnerScene } from './presets'
import type { SoundColor } from './soundColor'

/** The `ltype` of the mode in which the bulb follows sound. */
export const RHYTHM = 'rhythm'
const defaults: Record<string, Params> = {
  white: { br: 100, ct: 50 },
  color: { r: 255, g: 0, b: 0, br: 100 },
  [RHYTHM]: { r: 255, g: 0, b: 0, br: 100 },
}

/** A bulb with white, colours, eight scenes, and a mode in which it follows the sound that the phone hears. */
export class LAN_FIVE_COLOR_BULB_PROTOCOL extends LAN_TWO_COLOR_LIGHT_PROTOCOL {
  /** The bulb's values for a kind of light or a scene. */
  getScene(key: string): Params {
    return mergeLight(defaults[key] ?? findPartnerScene(key)?.values ?? {}, this.params[key])
  }
  get color(): Rgb & { br: number } {
    return this.getScene('color') as Rgb & { br: number }
  }
  /**
   * The command that sets a kind of light or a scene, by default with its last values. If it is an advertisement, the light
   * is remembered, because the bulb won't report it.
   */
  toLight(ltype: string, values: Params = this.getScene(ltype)): Params {
    const params = { ltype, [ltype]: values }
    if (!this.advertising) return params
    const { addr } = this.params
    return this.rememberLight(
      params,
      'ct' in values ? whiteFrame(addr, values as never) : colorFrame(addr, values as never),
    )
  }

  override getTabs(): Tabs {
    const { br, r, g, b } = this.color
    const color: Tab<Rgb> = {
      brightness: br,
      value: { r, g, b },
      toParams: (_, { brightness, value }) => this.toLight('color', { ...value, br: Math.round(brightness) }),
    }
    return { white: this.getWhiteTab(), color }
  }
  /** Whether the bulb shows a colour or white; undefined while a scene runs or it follows sound. */
  get shownKind(): TabName | undefined {
    return this.ltype === 'white' || this.ltype === 'color' ? this.ltype : undefined
  }
  /** The colour and brightness of the bulb while a scene runs or it follows sound. */
  get sceneLight(): Light | undefined {
    const { br = 100, ct = 50, r, g, b, ...values } = this.getScene(this.ltype)
    const [color = r === undefined ? temperatureColor(ct) : `rgb(${r}, ${g}, ${b})`] = readLook(values).colors
    return { brightness: br, color }
  }
  /** The colour that the bulb shows while it follows sound. */
  get soundColor(): SoundColor {
    return this.getScene(RHYTHM) as SoundColor
  }
}
