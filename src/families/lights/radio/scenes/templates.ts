import { onOff } from '../../../../things/kits/sceneKinds'
import type { Params, SceneTemplate } from '../../../../things/templates/template'
import { BrightPart, ColorPart, type PartRules, WhitePart } from '../../shared/lightParts'
import { allWhiteModes, colorModes, type Mode, toModeMap } from '../presets/modes'
import {
  BleLight166SwitchOperation,
  BleLightColorTempOperation,
  BleLightModeOrSceneOperation,
  BleLightSwitchOperation,
} from './operations'

/** No conditions: these lamps report nothing that could start a scene. */
const common = { meanWhile: false } as const

export const switchOnly: SceneTemplate = { ...common, taskOperations: { switch: BleLightSwitchOperation } }
export const whiteOnly: SceneTemplate = { ...common, taskOperations: { colorTemp: BleLightColorTempOperation } }
/** For the plant lamp, which scenes turn on and off as they do a plug. */
export const plainSwitch: SceneTemplate = { ...common, taskOperations: onOff('switch').taskOperations! }

const light = ['bright', 'colorTemp', 'colorR'] as const
/** Which parts exclude each other: an action has a light, a mode or a preset. */
const rules: Record<string, PartRules> = {
  switch: { disabledIfEnabled: ['scene'], enabledIfEnabled: [...light, 'lightMode'] },
  bright: { disabledIfEnabled: ['lightMode', 'scene'], disabledIfDisabled: ['switch'] },
  colorTemp: { disabledIfEnabled: ['colorR', 'lightMode', 'scene'], disabledIfDisabled: ['switch'] },
  colorR: { disabledIfEnabled: ['colorTemp', 'lightMode', 'scene'], disabledIfDisabled: ['switch'] },
  lightMode: { disabledIfEnabled: [...light, 'scene'], disabledIfDisabled: ['switch'] },
  scene: { disabledIfEnabled: ['switch', ...light, 'lightMode'] },
}
const operations = {
  switch: BleLight166SwitchOperation,
  bright: BrightPart,
  colorTemp: WhitePart,
  colorR: ColorPart,
  lightMode: BleLightModeOrSceneOperation,
  scene: BleLightModeOrSceneOperation,
}
/** Makes the template for lamps whose scene actions have these parts, and these modes to choose from. */
function createTasks(modes: readonly Mode[], ...keys: (keyof typeof operations)[]): SceneTemplate {
  const props: Record<string, Params> = structuredClone(rules)
  props['lightMode']!['getModeMap'] = () => toModeMap(modes)
  return {
    ...common,
    taskOperations: Object.fromEntries(keys.map((key) => [key, operations[key]])),
    otherOperationProps: props,
  }
}
/** For lamps with colours that have no presets. */
export const firstSeries = createTasks(colorModes, 'switch', ...light, 'lightMode')
export const whiteSeries = createTasks(allWhiteModes, 'switch', 'bright', 'colorTemp', 'lightMode', 'scene')
export const colorSeries = createTasks(allWhiteModes, 'switch', ...light, 'lightMode', 'scene')
