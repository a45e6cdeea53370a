import {
  DEFAULT_COLOR_SOFT1,
  type Mode,
  MODE_SYNC,
  SENSIBILITY_NORMAL,
  type Sensibility,
  type Triple,
} from './analyser'

export const DEFAULT_COLOR_CUSTOM = 'customization'
export const mostColorGroups = 9
export const mostColors = 5

export interface ColorGroup {
  index: number
  rgb: Triple[]
}
export interface RhythmScene {
  /** A recommended one, or `DEFAULT_COLOR_CUSTOM`. */
  currentScene: string
  customization: { model: Mode; colorGroups: ColorGroup[]; currentColorGroup: number }
}
export interface RhythmSetting {
  sensitivity: Sensibility
  /** Percent. */
  maxBrightness: number
  scene: RhythmScene
}
/** As the cloud has it: nobody has set everything. */
export interface StoredSetting extends Partial<Omit<RhythmSetting, 'scene'>> {
  scene?: Partial<Omit<RhythmScene, 'customization'>> & { customization?: Partial<RhythmScene['customization']> }
}

/** The first colours can't be changed, so there are some from the start. */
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

/** Lays what is stored over the first setting, and mends a current group that isn't there. */
export function readSetting({ scene, ...stored }: StoredSetting = {}): RhythmSetting {
  const customization = { ...firstSetting.scene.customization, ...scene?.customization }
  if (!customization.colorGroups.length) customization.colorGroups = firstSetting.scene.customization.colorGroups
  if (!customization.colorGroups[customization.currentColorGroup]) customization.currentColorGroup = 0
  return { ...firstSetting, ...stored, scene: { ...firstSetting.scene, ...scene, customization } }
}

const isSame = (a: readonly Triple[], b: readonly Triple[]): boolean => JSON.stringify(a) === JSON.stringify(b)

/** Writes the groups back in order. The current one stays current wherever it now is; if it has gone, the first is. */
function withGroups(scene: RhythmScene, lists: Triple[][], current: number): RhythmScene {
  const colorGroups = lists.map((rgb, index) => ({ index, rgb }))
  const currentColorGroup = colorGroups[current] ? current : 0
  return { ...scene, customization: { ...scene.customization, colorGroups, currentColorGroup } }
}
const getLists = ({ customization }: RhythmScene) => customization.colorGroups.map(({ rgb }) => rgb)

export function addColors(scene: RhythmScene, rgb: Triple[]): RhythmScene {
  const lists = getLists(scene)
  if (lists.length >= mostColorGroups) return scene
  return withGroups(scene, [...lists, rgb], scene.customization.currentColorGroup)
}
/** Another phone may have moved the group meanwhile: it is known by its colours. The first one always stays. */
const findColors = (scene: RhythmScene, rgb: readonly Triple[]): number =>
  getLists(scene).findIndex((list, index) => index > 0 && isSame(list, rgb))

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
/** Plays these colours; the first ones if somebody has taken them away. */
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
