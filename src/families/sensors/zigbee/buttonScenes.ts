import { SceneSwitchOperation } from '../../../things/kits/SceneSwitchOperation'
import type { SceneTemplate } from '../../../things/templates/template'

/** A scene can start when a button is pressed. */
export const buttonScenes: SceneTemplate = {
  conditionOperations: { [SceneSwitchOperation.ACTION_KEY]: SceneSwitchOperation },
}
