import { toList, toNumber, toRecord, toText } from '../../../core/util/outside'
import { readColors } from '../shared/lightScenes'
import {
  DEFAULT_COLOR_SOFT1,
  type Mode,
  MODE_AUTO,
  MODE_SYNC,
  SENSIBILITY_HIGH,
  SENSIBILITY_LOW,
  SENSIBILITY_NORMAL,
  type Sensibility,
  type Triple,
} from './analyser'

/** The `currentScene` that stands for the user's own colours. */
export const DEFAULT_COLOR_CUSTOM = 'customization'
export const maxColorGroups = 9
export const maxColors = 5

/** Colours that the user has put together for shows. */
export interface ColorGroup {
  index: number
  rgb: Triple[]
}
/** The colours of a show. */
export interface RhythmScene {
  /** A recommended one, or `DEFAULT_COLOR_CUSTOM`. */
  currentScene: string
  /** The user's own colours. `model`: whether all lamps have the same colour, or each its own. */
  customization: { model: Mode; colorGroups: ColorGroup[]; currentColorGroup: number }
}
/** The settings of light shows. */
export interface RhythmSetting {
  sensitivity: Sensibility
  /** Percent. */
  maxBrightness: number
  scene: RhythmScene
}
/** The settings of a new user. The first colours can't be changed. */
export const firstSetting: RhythmSetting = {
  sensitivity: SENSIBILITY_NORMAL,
  maxBrightness: 50,
  scene: {
    currentScene: DEFAULT_COLOR_SOFT1,
    customization: {
      model: MODE_SYNC,
      colorGroups: [{ index: 0, rgb: [[255, 80, 60], [255, 190, 60], [90, 120, 255]] }], // prettier-ignore
      currentColorGroup: 0,
    },
  },
}

const sensibilities: readonly Sensibility[] = [SENSIBILITY_LOW, SENSIBILITY_NORMAL, SENSIBILITY_HIGH]
/** The value if it is a known one, or else `first`. */
const oneOf = <T>(known: readonly T[], value: unknown, first: T): T => known.find((one) => one === value) ?? first
const readGroup = (group: unknown, index: number): ColorGroup => ({
  index,
  ...toRecord(group),
  rgb: readColors(toRecord(group)['rgb']) as Triple[],
})

/** The stored settings; missing values are taken from `firstSetting`. */
export function readSetting(stored: unknown): RhythmSetting {
  const { sensitivity, maxBrightness, scene, ...others } = toRecord(stored)
  const { currentScene, customization, ...more } = toRecord(scene)
  const { model, colorGroups, currentColorGroup } = toRecord(customization)
  const first = firstSetting.scene
  const groups = toList(colorGroups).map(readGroup)
  const known = groups.length ? groups : first.customization.colorGroups
  return {
    ...others,
    sensitivity: oneOf(sensibilities, sensitivity, firstSetting.sensitivity),
    maxBrightness: toNumber(maxBrightness, firstSetting.maxBrightness),
    scene: {
      ...more,
      currentScene: toText(currentScene) || first.currentScene,
      customization: {
        ...toRecord(customization),
        model: oneOf([MODE_SYNC, MODE_AUTO], model, first.customization.model),
        colorGroups: known,
        currentColorGroup: known[currentColorGroup] ? Number(currentColorGroup) : 0,
      },
    },
  }
}

const isSame = (a: readonly Triple[], b: readonly Triple[]): boolean => JSON.stringify(a) === JSON.stringify(b)

/** The scene with these colour groups. If the current one was removed, the first becomes the current one. */
function withGroups(scene: RhythmScene, lists: Triple[][], current: number): RhythmScene {
  const colorGroups = lists.map((rgb, index) => ({ index, rgb }))
  const currentColorGroup = colorGroups[current] ? current : 0
  return { ...scene, customization: { ...scene.customization, colorGroups, currentColorGroup } }
}
const getLists = ({ customization }: RhythmScene) => customization.colorGroups.map(({ rgb }) => rgb)

/** Adds a colour group, if there is room for one. */
export function addColors(scene: RhythmScene, rgb: Triple[]): RhythmScene {
  const lists = getLists(scene)
  if (lists.length >= maxColorGroups) return scene
  return withGroups(scene, [...lists, rgb], scene.customization.currentColorGroup)
}
/** Finds a colour group by its colours, because another phone may have moved it. The first group can't be changed. */
const findColors = (scene: RhythmScene, rgb: readonly Triple[]): number =>
  getLists(scene).findIndex((list, index) => index > 0 && isSame(list, rgb))

/** Gives the colour group with the colours `before` new ones. */
export function changeColors(scene: RhythmScene, before: readonly Triple[], rgb: Triple[]): RhythmScene {
  const place = findColors(scene, before)
  return place < 0 ? scene : withGroups(scene, getLists(scene).with(place, rgb), scene.customization.currentColorGroup)
}
export function removeColors(scene: RhythmScene, rgb: readonly Triple[]): RhythmScene {
  const place = findColors(scene, rgb)
  if (place < 0) return scene
  const { currentColorGroup: current } = scene.customization
  const next = current === place ? 0 : current - Number(current > place)
  return withGroups(scene, getLists(scene).toSpliced(place, 1), next)
}
/** Plays these colours, or the first group if another phone has deleted them. */
export function chooseColors(scene: RhythmScene, rgb: readonly Triple[], model: Mode): RhythmScene {
  const currentColorGroup = Math.max(
    0,
    getLists(scene).findIndex((list) => isSame(list, rgb)),
  )
  return {
    ...scene,
    currentScene: DEFAULT_COLOR_CUSTOM,
    customization: { ...scene.customization, model, currentColorGroup },
  }
}
