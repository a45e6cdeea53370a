import { useState } from 'react'
import { I18n, writePercent } from '../../core/texts/I18n'
import { LanguageManager } from '../../core/texts/LanguageManager'
import { toText } from '../../core/util/outside'
import { ChoiceBar } from '../../ui/page/ChoiceBar'
import type { Thing } from '../model/Thing'
import { type OnChangeOperation, readTerms, SceneOperation } from '../scenes/sceneContract'
import { PickerCard } from './pickers/PickerCard'

const choices = ['<=20', '>=80']

/** Describes a stored condition, such as "Battery at most 20%". Other apps may have stored other limits. */
function _getDataTranslate(stored: unknown): string {
  const choice = toText(stored)
  const word = I18n.t(choice.startsWith('<') ? 'BATTERY_LESS' : 'BATTERY_HIGHT')
  return `${word}${LanguageManager.IsChinese() ? '' : ' '}${writePercent(choice.replace(/^[<>]=?/, ''))}`
}

interface Props {
  defaultValue: string
  /** The choices in words. */
  defauleData: Readonly<Record<string, string>>
  /** Lets a second press on the choice remove it. */
  isMultiSelect?: boolean
  onSubmitSwitch(value: string): void
}
/** Lets the user choose a battery level. */
export function CameraPowerComponent({ defaultValue, defauleData, isMultiSelect, onSubmitSwitch }: Props) {
  const [value, setValue] = useState(defaultValue)
  const press = (next: string) => {
    const chosen = isMultiSelect && next === value ? '' : next
    setValue(chosen)
    onSubmitSwitch(chosen)
  }
  const name = I18n.t('CAMERA_BATTERY_LEVEL')
  return (
    <PickerCard title={name}>
      <ChoiceBar
        label={name}
        choices={Object.entries(defauleData).map(([choice, text]) => ({ value: choice, text }))}
        value={value}
        onPress={press}
      />
    </PickerCard>
  )
}

/** Starts a scene when the battery of a phone used as a camera is low, or full again. */
export class CameraBatteryOperation extends SceneOperation<string> {
  static readonly ACTION_BATTERY_KEY = 'battery'
  /** All values that the condition can have. No page uses them. */
  static readonly ACTION_PARAMS = { battery: choices }

  override getDefaultValue(): string {
    return choices[0]!
  }
  override getDesc(): string {
    return this.disable ? '' : _getDataTranslate(this.value || this.getDefaultValue())
  }
  /** The condition as the scene stores it, such as "update.params.battery<=20". */
  override getServerStr(): string {
    return this.disable ? '' : `update.params.${this.key}${this.value || this.getDefaultValue()}`
  }
  override renderConditionPicker(onChange: OnChangeOperation) {
    return (
      <CameraPowerComponent
        defaultValue={this.disable ? '' : this.value}
        defauleData={Object.fromEntries(choices.map((choice) => [choice, _getDataTranslate(choice)]))}
        onSubmitSwitch={(value) => {
          this.value = value
          this.disable = false
          onChange(this.key, value)
        }}
      />
    )
  }
  static override createWithString(expression: string, device: Thing): SceneOperation[] {
    const key = CameraBatteryOperation.ACTION_BATTERY_KEY
    const term = readTerms(expression).find((one) => one.key === key)
    return term ? [new CameraBatteryOperation({ key, value: `${term.sign}${term.value}`, device })] : []
  }
}
