/*
 * Lets a scene use a device that is simply on or off, as a condition or as an action. Both pickers
 * share one renderer, which writes the choice into the operation before it reports it through
 * `onChange`.
 */
import { I18n } from '../../../core/texts/I18n'
import { lookUp } from '../../../core/util/outside'
import { type OnOffChoice, OnOffOperationComponent } from '../../scenes/OnOffOperationComponent'
import { type OnChangeOperation, SceneOperation } from '../../scenes/sceneContract'
import { describeOnOff } from '../../scenes/describeOnOff'
import { hasOtherChoices } from './hasOtherChoices'

const words = { on: 'ON', off: 'OFF', flip: 'REVERSE' } as const

/** A scene's condition or action for devices that are on or off. */
export class OnOffSceneOperation extends SceneOperation<OnOffChoice> {
  static readonly ACTION_SWITCH_KEY = 'switch'
  static readonly ACTION_FAN_KEY = 'fan'
  static readonly ACTION_POWER_KEY = 'power'

  override getDefaultValue(): OnOffChoice {
    return 'on'
  }
  override getDesc(): string {
    // A word that isn't in the table reads as "off".
    return this.disable ? '' : I18n.t(lookUp(words, this.value) ?? 'OFF')
  }
  override getSentence(name: string, isCondition: boolean): string {
    return describeOnOff(name, this.value, isCondition)
  }

  private renderPicker(onChange: OnChangeOperation | undefined, isCondition: boolean, showFlip = false) {
    // Clearing the choice passes undefined: the value falls back to "on", but `disable` becomes
    // true, so the description is empty and the picker shows nothing chosen. `onChange` still gets
    // undefined, not the fallback.
    const choose = (value: OnOffChoice | undefined) => {
      this.value = value ?? this.getDefaultValue()
      this.disable = !value
      onChange?.(this.key, value, this.disable)
    }
    const chosen = this.disable ? undefined : this.value
    const mayClear = hasOtherChoices(this.device, isCondition)
    return <OnOffOperationComponent {...{ mayClear, showFlip }} defaultValue={chosen} onSubmitSwitch={choose} />
  }
  override renderConditionPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange, true)
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    // Toggling is offered only for actions, and only if `supportFlip` exists and returns something
    // truthy; conditions leave it out.
    return this.renderPicker(onChange, false, Boolean(this.otherProps['supportFlip']?.()))
  }
}
