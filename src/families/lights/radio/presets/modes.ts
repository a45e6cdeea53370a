import { I18n, type TextKey } from '../../../../core/texts/I18n'
import type { Params } from '../../../../things/templates/template'
import { temperatureColor } from '../../../../ui/colour/colour'
import type { SceneLook } from '../../shared/lightScenes'
import type { SceneItem } from '../../shared/SceneGrid'

/** A mode as scenes and pages offer it; `type` is the command's name. */
export interface Mode extends SceneLook {
  type: string
  title: TextKey
}
const rainbow = ['#FF4D5E', '#FFC93F', '#3BCFA0', '#6A6BFF', '#E255C8']
/** A mode in which the colours change. */
const moving = (type: string, title: TextKey, transition: SceneLook['transition'], speed: number): Mode => ({
  type,
  title,
  transition,
  speed,
  colors: rainbow,
})

/** The modes of colour lamps of the first series. */
export const colorModes: readonly Mode[] = [
  moving('Pulse', 'PULSE_MODE_NEW', 'jump', 80),
  moving('Gradual', 'LIGHT_GRADUAL_FLASH', 'gradual', 40),
  moving('Breath', 'BREATH_MODE', 'breathing', 50),
  moving('Strobe', 'STROBE_MODE_NEW', 'jump', 100),
]

/** A mode with a steady white; `warmth` from cold (0) to warm (100). */
const still = (type: string, title: TextKey, warmth: number, icon?: Mode['icon']): Mode => ({
  type,
  title,
  colors: [temperatureColor(100 - warmth)],
  ...(icon && { icon }),
})
/** The modes that the pages of white lamps offer. */
export const whiteModes: readonly Mode[] = [
  still('COLD', 'SELF_DEV_COLD_MODE', 0),
  still('MIDDLE_LIGHT', 'SELF_DEV_MIDDLE_MODE', 50),
  still('WARM', 'SELF_DEV_WARM_MODE', 100),
  { ...still('NIGHT_LIGHT', 'SELF_DEV_NIGHT_MODE', 50, 'moon'), colors: ['#6E675C'] },
]
/** All modes of white lamps. */
export const allWhiteModes: readonly Mode[] = [
  ...whiteModes,
  still('BRIGHT', 'SCENE_BRIGHT', 0, 'sun'),
  still('WORK', 'SCENE_MODE_Working', 0, 'briefcase'),
  still('READ', 'RGB_Reading', 50, 'bookOpen'),
  { ...still('GOOD_NIGHT', 'RGB_GoodNight', 100, 'moon'), colors: ['#B98552'] },
]

/** The modes with their names, for actions of scenes. */
export const toModeMap = (modes: readonly Mode[]) => modes.map((mode) => ({ ...mode, name: I18n.t(mode.title) }))
export const toTiles = (modes: readonly Mode[]): SceneItem<string>[] =>
  modes.map(({ type, title, ...look }) => ({ key: type, name: I18n.t(title), ...look }))

/** A preset, with the params that start it. */
export interface LampPreset extends Mode {
  params: Params
}
/** A preset that starts with these params. */
const light = (mode: Mode, params: Params): LampPreset => ({ ...mode, params: { switch: 'on', ...params } })
/** A preset that runs one of the colour modes under another name. */
const effect = (index: number, title: TextKey): LampPreset => {
  const mode = { ...colorModes[index]!, title }
  return light(mode, { lightMode: mode.type })
}
/** The presets of the colour lamp: four animated ones, and four lights. */
export const lampPresets: readonly LampPreset[] = [
  effect(1, 'LIGHT_GRADUAL_FLASH'),
  effect(3, 'STROBE_MODE_NEW'),
  effect(0, 'LAMP_COLOR_FLOW'),
  effect(2, 'LAMP_COLOR_LOOP'),
  light(still('reading', 'RGB_Reading', 50, 'bookOpen'), { bright: 60, colorTemp: 50 }),
  light({ ...still('theater', 'LAMP_THEATER', 100, 'film'), colors: ['#C48A50'] }, { bright: 20, colorTemp: 100 }),
  light(
    { type: 'party', title: 'RGB_Party', colors: ['#FF006E'], icon: 'partyPopper' },
    { bright: 100, colorR: 255, colorG: 0, colorB: 110 },
  ),
  light({ ...still('night', 'SCENE_MODE_Night', 100, 'moon'), colors: ['#7A5A3C'] }, { bright: 5, colorTemp: 100 }),
]
