import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { beltModes } from '../protocol/state'

interface Scene {
  title: string
  mode: number
}
/** Built-in scenes that are alike, such as all waves. */
export interface SceneType {
  title: string
  items: Record<string, Scene>
}

const [firstScene, lastScene] = [6, 52]

/** The name of a built-in scene; the number in its text key counts from the first scene. */
export const getSceneName = (mode: number): string =>
  I18n.t(mode >= firstScene && mode <= lastScene ? (`SCENE_BLE_RHY${mode - beltModes.own}` as TextKey) : 'SCENE_OTHER')

/** Gives the keys consecutive modes, from `first` on. */
const series = (first: number, ...keys: string[]): Record<string, number> =>
  Object.fromEntries(keys.map((key, index) => [key, first + index]))
/** The keys of an effect that runs in both directions through three palettes. */
const createEffectKeys = (effect: string): string[] =>
  ['Color', 'RGB', 'YCP'].flatMap((colors) => [`forward${colors}${effect}`, `reverse${colors}${effect}`])

const types = {
  colorStripe: ['SCENE_BLE_MAGIC', series(7, 'forwardColorStripe', 'reverseColorStripe')],
  wave: ['SCENE_BLE_WAVE', series(35, ...createEffectKeys('Wave'))],
  followSpot: ['SCENE_BLE_RACE', series(29, ...createEffectKeys('FollowSpot'))],
  colorWash: ['SCENE_BLE_FLUSH', series(41, ...createEffectKeys('Wash'), ...createEffectKeys('Conclude'))],
  loop: [
    'SCENE_BLE_MARQUEE',
    series(22, 'redLoop', 'greenLoop', 'blueLoop', 'yellowLoop', 'cyanLoop', 'purpleLoop', 'whiteLoop'),
  ],
  jump: ['SCENE_BLE_JUMP', series(10, 'colorJump', 'rgbJump', 'ycpJump')],
  gradualChange: [
    'SCENE_BLE_GRADUAL',
    series(
      16,
      'colorGradualChange',
      'ryGradualChange',
      'ypGradualChange',
      'gcGradualChange',
      'gyGradualChange',
      'bpGradualChange',
    ),
  ],
  strobe: ['SCENE_BLE_STROBE', series(13, 'colorStrobe', 'rgbStrobe', 'ycpStrobe')],
} satisfies Record<string, [TextKey, Record<string, number>]>

/** The built-in scenes by type, with names in the user's language. */
export const getLightSceneMap = (): Record<string, SceneType> =>
  Object.fromEntries(
    Object.entries(types).map(([type, [title, modes]]) => [
      type,
      {
        title: I18n.t(title),
        items: Object.fromEntries(
          Object.entries(modes).map(([key, mode]) => [key, { title: getSceneName(mode), mode }]),
        ),
      },
    ]),
  )

/** The type that has this scene, or else the first one. */
export function findType(map: Record<string, SceneType>, mode: number): string {
  const names = Object.keys(map)
  return names.find((type) => Object.values(map[type]!.items).some((scene) => scene.mode === mode)) ?? names[0]!
}

/** A built-in scene, with its name in the user's language. */
export interface ClassicScene {
  /** The name. */
  text: string
  mode: number
}
const listScenes = (last: number): ClassicScene[] =>
  Array.from({ length: last - firstScene + 1 }, (_, index) => ({
    text: getSceneName(firstScene + index),
    mode: firstScene + index,
  }))
/** All built-in scenes. */
export const getClassicScenes = (): ClassicScene[] => listScenes(lastScene)

/** The last scene that older LED strips offer. */
export const lastRecommended = 26
/** A placeholder for running scenes that older LED strips don't offer; it can't be started. */
export const otherMode = lastRecommended + 1
/** The built-in scenes that older belts offer, and the placeholder for all others. */
export const getRecommendedScenes = (): ClassicScene[] => [
  ...listScenes(lastRecommended),
  { text: I18n.t('SCENE_OTHER'), mode: otherMode },
]
