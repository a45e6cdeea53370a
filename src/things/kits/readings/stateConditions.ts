import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { OnChangeOperation, SceneOperationProps } from '../../scenes/sceneContract'
import type { SceneTemplate } from '../../templates/template'
import { ChoiceOperation } from '../pickers/ChoiceOperation'
import { sensorStates, type SensorParam } from './states'

/** The states of a sensor with their texts. */
type Words<V> = readonly (readonly [value: V, text: TextKey])[]

/** Creates a condition that starts a scene when a sensor gets one of these states. */
export function stateCondition<V extends string | number>(name: TextKey, words: Words<V>) {
  return class SensorStateOperation extends ChoiceOperation<V> {
    /** Some clients write "1" for 1. */
    constructor({ value, ...props }: SceneOperationProps) {
      super({ ...props, value: words.find(([one]) => String(one) === String(value))?.[0] ?? value })
    }
    protected override getName(): string {
      return I18n.t(name)
    }
    protected override getChoices() {
      return words.map(([value, text]) => ({ value, text: I18n.t(text) }))
    }
    override getDesc(): string {
      return this.disable ? '' : (this.getChoices().find(({ value }) => value === this.value)?.text ?? '')
    }
    override renderConditionPicker(onChange?: OnChangeOperation) {
      return this.renderPicker(onChange)
    }
  }
}

/** The scene conditions of a sensor that notices one thing. */
export function sensorScenes(key: SensorParam): SceneTemplate {
  const { name, words } = sensorStates[key]
  const [triggered, otherwise] = words
  const Operation = stateCondition<number>(name, [
    [1, triggered],
    [0, otherwise],
  ])
  return { conditionOperations: { [key]: Operation } }
}
