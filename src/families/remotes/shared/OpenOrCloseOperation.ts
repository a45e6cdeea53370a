/*
 * Base for a scene entry that stores "on" or "off" but offers them as opening and closing. The
 * choices pair each value with its motion, and the description and the sentence are derived from
 * the stored value in turn. Both test for "on" alone, so an unset value reads like "off", that is,
 * as closing.
 */
import { I18n } from '../../../core/texts/I18n'
import { describeMotion, describeMotor } from '../../../things/kits/motor/describeMotor'
import { ChoiceOperation } from '../../../things/kits/pickers/ChoiceOperation'
import type { OnChangeOperation } from '../../../things/scenes/sceneContract'
import type { Choice } from '../../../ui/page/ChoiceBar'

/** The action or condition of a scene that a motor opens ("on") or closes ("off"). */
export abstract class OpenOrCloseOperation extends ChoiceOperation<'on' | 'off'> {
  protected getName(): string {
    return I18n.t('TIMER_ACTION')
  }
  protected getChoices(): Choice<'on' | 'off'>[] {
    return [
      { value: 'off', text: describeMotion('close') },
      { value: 'on', text: describeMotion('open') },
    ]
  }
  override getDesc(): string {
    return this.disable ? '' : I18n.t(this.value === 'on' ? 'ON' : 'OFF')
  }
  override getSentence(name: string, isCondition: boolean): string {
    return describeMotor(name, { motion: this.value === 'on' ? 'open' : 'close' }, isCondition)
  }
  override renderConditionPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange)
  }
}
