import { OnOffSceneOperation } from '../../kits/channelSwitch/OnOffSceneOperation'
import type { SceneTemplate } from '../../templates/template'

const key = OnOffSceneOperation.ACTION_SWITCH_KEY
const onOff = { [key]: OnOffSceneOperation }
const scenes: Record<number, SceneTemplate> = {
  226: {
    conditionOperations: onOff,
    taskOperations: onOff,
    otherOperationProps: { [key]: { supportFlip: () => true } },
  },
}

/** Types whose plug-in leaves their scenes to the app. */
export const getSpecialDynamicScene = (uiid: number): SceneTemplate | undefined => scenes[uiid]
