import type { TextKey } from '../../../core/texts/I18n'
import { toList, toNumber, toNumbers } from '../../../core/util/outside'
import type { Params } from '../../../things/templates/template'
import { rgbToHex, temperatureColor } from '../../../ui/colour/colour'
import { colourScale } from '../../../ui/colour/scale'
import type { Light } from '../../../ui/sliders/Lamp'
import type { SceneIcon } from './sceneIcons'

/** The transitions between a scene's colours, by the devices' numbers. */
export const transitions = { steady: 1, gradual: 2, jump: 3, breathing: 4 } as const
export type Transition = keyof typeof transitions
export const getTransition = (mode: unknown): Transition =>
  (Object.keys(transitions) as Transition[]).find((name) => transitions[name] === toNumber(mode)) ?? 'steady'

/** How a scene looks in its picture: its colours, and how they change. */
export interface SceneLook {
  colors: readonly string[]
  transition?: Transition
  /** 1 to 100. */
  speed?: number
  icon?: SceneIcon
}

/** A scene that the lamp only knows by its number. */
export interface NumberedScene extends SceneLook {
  key: number
  title: TextKey
}

/** A scene that lights have from the factory. */
export interface LightScene extends SceneLook {
  key: string
  title: TextKey
  /** The factory's values: `br` and `ct`, or colours with `tf` (transition) and `sp` (speed). */
  values: Params
  /** Whether the user can change its colours. */
  isEditable: boolean
}

/** Pictures of dim scenes are mixed with this colour, so that a night light doesn't look like a reading light. */
const night = '#2B2A33'
/** The colour of dimmed light in a picture; `br` in percent. */
export const dim = (color: string, br: number): string =>
  colourScale([
    [-400, night],
    [100, color],
  ])(br)

/** A scene in white: `br` in percent, `ct` from warm (0) to cold (100). */
export const whiteScene = (key: string, title: TextKey, icon: SceneIcon, br: number, ct: number): LightScene => ({
  key,
  title,
  icon,
  isEditable: false,
  colors: [dim(temperatureColor(ct), br)],
  values: { br, ct },
})

/** A colour as devices store it. */
export type Triple = readonly [r: number, g: number, b: number]
const isTriple = (color: readonly number[]): color is Triple => color.length > 2
/** The readable colours of a stored scene. */
export const readColors = (rgb: unknown): Triple[] => toList(rgb).map<readonly number[]>(toNumbers).filter(isTriple)

/** The look of a scene with its own colours, as the device reports it. A steady scene shows only the first of them. */
export function readLook({ rgb, tf, sp }: Params): Required<Omit<SceneLook, 'icon'>> {
  const transition = getTransition(tf)
  const colors = readColors(rgb).map(([r, g, b]) => rgbToHex(r, g, b))
  return { colors: transition === 'steady' ? colors.slice(0, 1) : colors, transition, speed: sp ?? 50 }
}
const colorScene = (key: string, title: TextKey, icon: SceneIcon, values: Params): LightScene => ({
  key,
  title,
  icon,
  values,
  isEditable: true,
  ...readLook(values),
})

export const whiteScenes = [
  whiteScene('bright', 'SCENE_BRIGHT', 'sun', 100, 100),
  whiteScene('read', 'SCENE_READ', 'bookOpen', 50, 0),
  whiteScene('computer', 'SCENE_COMPUTER', 'monitor', 20, 100),
  whiteScene('nightLight', 'SCENE_NIGHT_LIGHT', 'moon', 5, 0),
]
export const colorScenes = [
  colorScene('partyRGB', 'SCENE_PARTY', 'partyPopper', {
    br: 60,
    tf: transitions.jump,
    sp: 60,
    rgb: [[255, 0, 0], [0, 255, 255], [255, 255, 0], [0, 255, 0]], // prettier-ignore
  }),
  colorScene('leisureRGB', 'SCENE_LEISURE', 'sofa', {
    br: 60,
    tf: transitions.gradual,
    sp: 40,
    rgb: [[255, 235, 164], [249, 183, 255], [206, 255, 253]], // prettier-ignore
  }),
  colorScene('softRGB', 'SCENE_SOFT', 'sparkles', {
    br: 60,
    tf: transitions.gradual,
    sp: 30,
    rgb: [[255, 211, 70], [75, 255, 255], [255, 70, 201]], // prettier-ignore
  }),
  colorScene('colorfulRGB', 'SCENE_COLORFUL', 'palette', {
    br: 60,
    tf: transitions.jump,
    sp: 60,
    rgb: [[255, 114, 67], [255, 254, 56], [83, 239, 255], [255, 239, 250]], // prettier-ignore
  }),
]
/** The scenes of all lights that have any of these, white ones first. */
export const lightScenes: readonly LightScene[] = [...whiteScenes, ...colorScenes]
export const findScene = (key: unknown): LightScene | undefined => lightScenes.find((scene) => scene.key === key)

/** Colour and brightness of a lamp that plays a scene, by the lamp's own values of it. */
export function readSceneLight(key: unknown, { br, ct, ...values }: Params): Light | undefined {
  if (!findScene(key)) return undefined
  const [color = temperatureColor(ct)] = readLook(values).colors
  return { brightness: br ?? 100, color }
}
