import { OnOffSceneOperation } from '../../kits/channelSwitch/OnOffSceneOperation'
import type { SceneOperationProps } from '../../scenes/sceneContract'
import type { Params, SceneTemplate } from '../../templates/template'

const states: Record<string, unknown> = { on: true, off: false }

/** The scene operation "on or off" for a device that uses true and false for it. */
class YesNoSceneOperation extends OnOffSceneOperation {
  constructor({ value, ...others }: SceneOperationProps) {
    const word = Object.keys(states).find((key) => states[key] === value)
    super({ ...others, value: word ?? value }) // older scenes have the word itself
  }
  override getServerStr(): string {
    return this.disable ? '' : `update.params.${this.key}==${states[this.value]}`
  }
  override getServerParams(): Params {
    return this.disable ? {} : { [this.key]: states[this.value] ?? this.value }
  }
}

const key = OnOffSceneOperation.ACTION_SWITCH_KEY
const onOff = { [key]: YesNoSceneOperation }
const scenes: Record<number, SceneTemplate> = {
  226: {
    conditionOperations: onOff,
    taskOperations: onOff,
    otherOperationProps: { [key]: { supportFlip: () => true } },
  },
}

/** The scene operations of types for which the app has its own, in place of those from the model. */
export const getSpecialDynamicScene = (uiid: number): SceneTemplate | undefined => scenes[uiid]
