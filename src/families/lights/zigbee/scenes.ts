import type { SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { LightBrightOperation } from '../shared/levels'
import { type PartRules, storedPart, WhitePart } from '../shared/lightParts'
import { lightSceneTasks } from '../shared/lightSceneTasks'
import { type Entries, ZigbeeColorLightOperation } from './ZigbeeColorLightOperation'

/** White that is stored from warm (0) to cold (100). */
class ZigbeeWhiteOperation extends WhitePart {
  protected override toParams(): Params {
    return { [this.key]: 100 - this.value }
  }
  static override createWithObject({ colorTemp }: Params, device: any, key = ''): SceneOperation[] {
    return storedPart(this, { key, device }, 100 - Math.min(colorTemp, 100), { colorTemp })
  }
}

const brightness = { [LightBrightOperation.ACTION_BRIGHTNESS_KEY]: LightBrightOperation }
/** Scene actions of lights that can only be dimmed. */
export const dimming = lightSceneTasks('switch', brightness)
/** Scene actions of lights with white from warm to cold, where the user sets brightness and white one by one. */
export const tuning: SceneTemplate = {
  ...lightSceneTasks('switch', { ...brightness, colorTemp: ZigbeeWhiteOperation }),
  otherOperationProps: { colorTemp: { disabledIfDisabled: ['switch'] } satisfies PartRules },
}

const toDisabledEntry = (value: unknown) => ({ value, disable: true })
// The values with which a new action begins: each is a proposal that the user hasn't chosen yet.
const whiteValue: Entries = {
  switch: toDisabledEntry('on'),
  ltype: toDisabledEntry('normal'),
  brightness: toDisabledEntry(100),
  colorTemp: toDisabledEntry(50),
}
const colorValue: Entries = {
  ...whiteValue,
  saturation: toDisabledEntry(100),
  hue: toDisabledEntry({ r: 255, g: 0, b: 0 }),
  colorMode: toDisabledEntry('cct'),
}

/** Actions and conditions of lights that get all values together. */
const createScenes = (defualtValue: Entries): SceneTemplate => {
  const operations = { [ZigbeeColorLightOperation.ACTION_ZIGBEE_LIGHT_KEY]: ZigbeeColorLightOperation }
  return {
    conditionOperations: operations,
    taskOperations: operations,
    defualtValue,
    sceneSupportGroupThing: true,
  }
}
/** Scene actions and conditions of lights with white only, which get brightness and white in one command. */
export const whites = createScenes(whiteValue)
export const colors = createScenes(colorValue)
