/*
 * Supplies the scene conditions of the sensor centre. Temperature and humidity use shared
 * condition classes, while `levelCondition` makes a class for each entry of `levels`, which keeps
 * its name by closure. A chosen level goes out as an expression such as `update.params.dusty>=5`,
 * and `createWithString` reads the same form back. An undefined value goes together with
 * `disable`, so that an entry without a level gives empty texts.
 */
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { readNumber } from '../../../core/util/outside'
import { PickerCard } from '../../../things/kits/pickers/PickerCard'
import { HumidityOperation, TemperatureOperation } from '../../../things/kits/readings/conditions'
import { NumberField } from '../../../things/kits/readings/NumberField'
import type { Thing } from '../../../things/model/Thing'
import {
  type OnChangeOperation,
  readTerms,
  SceneOperation,
  type SceneOperationClass,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../../things/scenes/sceneContract'
import type { SceneTemplate } from '../../../things/templates/template'
import { maxLevel, levels } from './protocol'

/** Creates a condition that starts a scene when a reading reaches the chosen level. */
const levelCondition = (name: TextKey) =>
  class LevelOperation extends SceneOperation<number | undefined> {
    constructor(props: SceneOperationProps) {
      super(props)
      // A condition without a level starts disabled, and `||=` leaves one that is already disabled
      // as it is.
      this.disable ||= this.value === undefined
    }
    override verify(): Verified {
      // The `!` holds because the constructor and `changeLevel` disable an entry without a value.
      // Both ends are allowed: 0 and 10 pass, while 11 gives the message with the range.
      const isFine = this.disable || (this.value! >= 0 && this.value! <= maxLevel)
      if (isFine) return verified
      const msg = I18n.t('READING_RANGE', { from: 0, to: maxLevel })
      return { error: VERIFY_CODE.SINGLE_SWITCH_IS_NULL, msg }
    }
    override getDesc(): string {
      return this.disable ? '' : I18n.t('READING_FROM', { name: I18n.t(name), value: this.value! })
    }
    override getServerStr(): string {
      return this.disable ? '' : `update.params.${this.key}>=${this.value}`
    }
    override renderConditionPicker(onChange?: OnChangeOperation) {
      const title = I18n.t(name)
      // Clearing the field disables the condition again. Only undefined counts as cleared, so 0
      // stays a level that can be chosen.
      const changeLevel = (value: number | undefined) => {
        this.value = value
        this.disable = value === undefined
        onChange?.(this.key, value, this.disable)
      }
      return (
        <PickerCard title={title}>
          <NumberField
            title={I18n.t('READING_AT_LEAST')}
            label={`${title}, ${I18n.t('READING_AT_LEAST')}`}
            unit={`/ ${maxLevel}`}
            value={this.value}
            onChange={changeLevel}
          />
        </PickerCard>
      )
    }
    static override createWithString(
      this: SceneOperationClass,
      expression: string,
      device: Thing,
      key = '',
    ): SceneOperation[] {
      // Looks for a term with both this key and `>=`. For the key `light`, `light>=3` fits, but
      // `light<3` or a term about `noise` doesn't.
      const term = readTerms(expression).find((one) => one.key === key && one.sign === '>=')
      const value = readNumber(term?.value)
      // Without a readable number the result is an empty list, not a disabled condition.
      return value === undefined ? [] : [new this({ key, value, device, enable: true })]
    }
  }

/** A scene can start when one of the five readings reaches a value. */
export const centreScenes: SceneTemplate = {
  conditionOperations: {
    temperature: TemperatureOperation,
    humidity: HumidityOperation,
    ...Object.fromEntries(levels.map(({ key, name }) => [key, levelCondition(name)])),
  },
  meanWhile: false,
}
