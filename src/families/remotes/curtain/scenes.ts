/*
 * Offers a curtain's switch to scenes, with one operation class for both conditions and tasks. Its
 * only difference from the shared on/off operation is the sentence, where any value other than
 * 'on' reads as closing.
 */
import { OnOffSceneOperation } from '../../../things/kits/channelSwitch/OnOffSceneOperation'
import { describeMotor } from '../../../things/kits/motor/describeMotor'
import type { SceneTemplate } from '../../../things/templates/template'

/** On is open. */
class CurtainSwitchOperation extends OnOffSceneOperation {
  override getSentence(name: string, isCondition: boolean): string {
    return describeMotor(name, { motion: this.value === 'on' ? 'open' : 'close' }, isCondition)
  }
}

const openOrClose = { [OnOffSceneOperation.ACTION_SWITCH_KEY]: CurtainSwitchOperation }
export const curtainScenes: SceneTemplate = {
  conditionOperations: openOrClose,
  taskOperations: openOrClose,
  sceneSupportGroupThing: true,
}
