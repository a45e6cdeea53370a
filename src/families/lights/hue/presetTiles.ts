import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { Params } from '../../../things/templates/template'
import { fromHsv, temperatureColor } from '../../../ui/colour/colour'
import { colourScale } from '../../../ui/colour/scale'
import { dim } from '../shared/lightScenes'
import type { SceneItem } from '../shared/SceneGrid'
import type { SceneIcon } from '../shared/sceneIcons'
import type { PHILIPS_HUE_RGB_LIGHT_PROTOCOL } from './PHILIPS_HUE_RGB_LIGHT_PROTOCOL'

interface NamedPreset {
  key: string
  title: TextKey
  icon: SceneIcon
}
const whitePresets: readonly NamedPreset[] = [
  { key: 'ct_bright', title: 'SCENE_BRIGHT', icon: 'sun' },
  { key: 'ct_read', title: 'SCENE_READ', icon: 'bookOpen' },
  { key: 'ct_computer', title: 'SCENE_COMPUTER', icon: 'monitor' },
  { key: 'ct_goodNight', title: 'RGB_GoodNight', icon: 'moonStar' },
]
const colorPresets: readonly NamedPreset[] = [
  { key: 'bright', title: 'SCENE_BRIGHT', icon: 'sun' },
  { key: 'goodNight', title: 'RGB_GoodNight', icon: 'moonStar' },
  { key: 'read', title: 'SCENE_READ', icon: 'bookOpen' },
  { key: 'nightLight', title: 'SCENE_NIGHT_LIGHT', icon: 'moon' },
  { key: 'party', title: 'SCENE_PARTY', icon: 'partyPopper' },
  { key: 'leisure', title: 'SCENE_LEISURE', icon: 'sofa' },
  { key: 'soft', title: 'SCENE_SOFT', icon: 'sparkles' },
  { key: 'colorful', title: 'SCENE_COLORFUL', icon: 'palette' },
]
/** Keys of the presets that the user can change. */
export const editable = ['party', 'leisure', 'soft', 'colorful']

/** Makes a lamp's colour softer for a tile, because full colours are hard to look at side by side. */
const soften = (color: string): string =>
  colourScale([
    [0, color],
    [100, '#FFE3B8'],
  ])(45)

/** The colour of a preset's tile. */
const getTileColor = (
  { ctMin, ctMax }: PHILIPS_HUE_RGB_LIGHT_PROTOCOL,
  { hue, sat, ct, bri = 254 }: Params,
): string => {
  if (hue !== undefined) return soften(fromHsv({ h: (hue / 65535) * 360, s: sat / 254, v: 1 }))
  return dim(temperatureColor((100 * (ctMax - ct)) / (ctMax - ctMin)), (100 * bri) / 254)
}

/** The lamp's presets as tiles, each in the colour that it has on this lamp. */
export const getPresetTiles = (lamp: PHILIPS_HUE_RGB_LIGHT_PROTOCOL): SceneItem<string>[] =>
  (lamp.hasColors ? colorPresets : whitePresets)
    .filter(({ key }) => lamp.presets[key])
    .map(({ key, title, icon }) => ({
      key,
      icon,
      name: I18n.t(title),
      colors: [getTileColor(lamp, lamp.presets[key]!)],
    }))

/**
 * The preset whose values the lamp has now. Only values of the present kind are compared, because the lamp still reports
 * the last ones of the other kind.
 */
export const getRunningPreset = (lamp: PHILIPS_HUE_RGB_LIGHT_PROTOCOL): string | undefined =>
  getPresetTiles(lamp).find(({ key }) => {
    const preset = lamp.presets[key]!
    const isShown = 'ct' in preset === (lamp.shownKind === 'white')
    return isShown && Object.entries(preset).every(([name, value]) => (lamp as Params)[name] === value)
  })?.key
