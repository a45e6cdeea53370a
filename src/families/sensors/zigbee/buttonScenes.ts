import { SceneSwitchOperation } from '../../../things/kits/SceneSwitchOperation'
import type { SceneTemplate } from '../../../things/templates/template'

export const buttonScenes: SceneTemplate = {
  conditionOperations: { [SceneSwitchOperation.ACTION_KEY]: SceneSwitchOperation },
}
