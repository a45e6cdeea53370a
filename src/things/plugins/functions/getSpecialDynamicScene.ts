import { OnOffSceneOperation } from '../../kits/channelSwitch/OnOffSceneOperation'
import type { SceneOperationProps } from '../../scenes/sceneContract'
import type { Params, SceneTemplate } from '../../templates/template'

const states: Record<string, unknown> = { on: true, off: false }

/** The same choice for a device that knows its switch as yes or no. */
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

/** Types whose plug-in leaves their scenes to the app. */
export const getSpecialDynamicScene = (uiid: number): SceneTemplate | undefined => scenes[uiid]
