import type { TextKey } from '../../../core/texts/I18n'
import type { Params } from '../../../things/templates/template'
import {
  BookOpen,
  type Lightbulb,
  Monitor,
  Moon,
  MoonStar,
  Palette,
  PartyPopper,
  Sofa,
  Sparkles,
  Sun,
} from '../../../ui/icons'

export type Presets = Record<string, Params>

interface Scales {
  ctMin: number
  ctMax: number
  brToPhilipBri(percent: number): number
  rgbToPhilipHue(r: number, g: number, b: number): number
}

/** The lights that have names, in the bridge's measures. */
export function createPresets(lamp: Scales): Presets {
  const { ctMin, ctMax } = lamp
  const white = (percent: number, ct: number) => ({ bri: lamp.brToPhilipBri(percent), ct })
  const color = (percent: number, r: number, g: number, b: number) => ({
    hue: lamp.rgbToPhilipHue(r, g, b),
    bri: lamp.brToPhilipBri(percent),
    sat: 254,
  })
  return {
    ct_bright: white(100, ctMin),
    ct_read: white(50, ctMax),
    ct_computer: white(20, ctMin),
    ct_goodNight: white(5, ctMax),
    bright: white(100, ctMin),
    read: white(60, ctMin),
    goodNight: color(25, 255, 254, 127),
    nightLight: color(5, 255, 242, 22),
    party: color(45, 255, 149, 62),
    leisure: color(55, 255, 226, 241),
    soft: color(20, 255, 232, 207),
    colorful: color(100, 255, 0, 0),
  }
}

export const editable = ['party', 'leisure', 'soft', 'colorful']
interface NamedPreset {
  key: string
  title: TextKey
  icon: typeof Lightbulb
}
export const whitePresets: readonly NamedPreset[] = [
  { key: 'ct_bright', title: 'SCENE_BRIGHT', icon: Sun },
  { key: 'ct_read', title: 'SCENE_READ', icon: BookOpen },
  { key: 'ct_computer', title: 'SCENE_COMPUTER', icon: Monitor },
  { key: 'ct_goodNight', title: 'RGB_GoodNight', icon: MoonStar },
]
export const colorPresets: readonly NamedPreset[] = [
  { key: 'bright', title: 'SCENE_BRIGHT', icon: Sun },
  { key: 'goodNight', title: 'RGB_GoodNight', icon: MoonStar },
  { key: 'read', title: 'SCENE_READ', icon: BookOpen },
  { key: 'nightLight', title: 'SCENE_NIGHT_LIGHT', icon: Moon },
  { key: 'party', title: 'SCENE_PARTY', icon: PartyPopper },
  { key: 'leisure', title: 'SCENE_LEISURE', icon: Sofa },
  { key: 'soft', title: 'SCENE_SOFT', icon: Sparkles },
  { key: 'colorful', title: 'SCENE_COLORFUL', icon: Palette },
]
