import { OnOffSceneOperation } from '../../../things/kits/channelSwitch/OnOffSceneOperation'
import { onOff } from '../../../things/kits/sceneKinds'
import type { SceneTemplate } from '../../../things/templates/template'

/** On or off, of a light that a scene can set in other ways too: who sets its brightness wants it on. */
class LightSwitchOperation extends OnOffSceneOperation {
  override onChangeOperation(key: string, value?: unknown): void {
    if (key.endsWith('.disable') && value === false && this.value === 'off') this.value = 'on'
  }
}

/** Switches a light in scenes, and sets what else `operations` name. */
export const litTasks = (key: 'switch' | 'state', operations: SceneTemplate['taskOperations']): SceneTemplate => ({
  ...onOff(key),
  taskOperations: { [key]: LightSwitchOperation, ...operations },
})
