/*
 * Lets a scene open or close a curtain, or wait for either. The operation stores 'on' or 'off',
 * turns that into a motion for its sentence and its editor, and turns the motion picked in the
 * editor back into the stored value. Conditions and tasks share the same card.
 */
import { I18n } from '../../../core/texts/I18n'
import { OnOffSceneOperation } from '../../../things/kits/channelSwitch/OnOffSceneOperation'
import { describeMotor } from '../../../things/kits/motor/describeMotor'
import type { Motion } from '../../../things/kits/motor/drive'
import { MotorActionEditor } from '../../../things/kits/motor/MotorActionEditor'
import { PickerCard } from '../../../things/kits/pickers/PickerCard'
import type { OnChangeOperation } from '../../../things/scenes/sceneContract'
import type { SceneTemplate } from '../../../things/templates/template'

/** What a scene does with a curtain, or waits for: that it opens ("on") or closes. */
class CurtainSwitchOperation extends OnOffSceneOperation {
  private get motion(): Motion {
    return this.value === 'on' ? 'open' : 'close'
  }
  /** The text in lists of a scene's parts: "Close Garage", or "Garage closes" for a condition. */
  override getSentence(name: string, isCondition: boolean): string {
    return describeMotor(name, { motion: this.motion }, isCondition)
  }
  private renderMotions(onChange?: OnChangeOperation) {
    // Both fields are set before `onChange` is called, so a listener that reads the operation
    // finds the new state. Picking "open" stores 'on'; anything else, even no motion, stores
    // 'off'.
    const chooseMotion = (motion?: Motion) => {
      this.value = motion === 'open' ? 'on' : 'off'
      this.disable = false
      onChange?.(this.key, this.value)
    }
    // While the operation is disabled the editor gets no motion, so it doesn't present the stored
    // value as a choice already made.
    return (
      <PickerCard title={I18n.t('TIMER_ACTION')}>
        <MotorActionEditor
          value={this.disable ? {} : { motion: this.motion }}
          onChange={({ motion }) => chooseMotion(motion)}
        />
      </PickerCard>
    )
  }
  override renderConditionPicker(onChange?: OnChangeOperation) {
    return this.renderMotions(onChange)
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return this.renderMotions(onChange)
  }
}

const openOrClose = { [OnOffSceneOperation.ACTION_SWITCH_KEY]: CurtainSwitchOperation }
export const curtainScenes: SceneTemplate = {
  conditionOperations: openOrClose,
  taskOperations: openOrClose,
  sceneSupportGroupThing: true,
}
