import { onOff } from '../../../things/kits/sceneKinds'
import { describeOnOff } from '../../../things/scenes/describeOnOff'
import type { SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { ActionPageRow, getChoice } from './ActionChoice'
import { type ActionForms, createLightOperation, describeLight, type LightOperation } from './lightActions'
import { type ChangeTask, WholeLightTask } from './LightPicker'
import { writeChosenLight } from './chosenLight'

const key = 'light'

/** What a scene does with a light; the choices are the same as in a timer. */
abstract class LightActionTask extends WholeLightTask<Params> {
  abstract get forms(): ActionForms
  /** Keeps the chosen values of each kind of light while the user switches between the kinds. */
  private edited?: LightOperation

  override getDefaultValue(): Params {
    return { switch: 'on' }
  }
  override getServerParams(): Params {
    return this.disable ? {} : this.value
  }
  override getDesc(): string {
    return describeLight(this.value, this.forms) ?? ''
  }
  /** The action as a sentence: “Turn on Hall light, White 40 %”. */
  override getSentence(name: string, isCondition: boolean): string {
    const sentence = describeOnOff(name, this.value['switch'], isCondition)
    const light = this.value['switch'] === 'off' ? '' : this.getDesc()
    return light ? `${sentence}, ${light}` : sentence
  }
  getPicker(change: ChangeTask) {
    const { forms, device: thing } = this
    const operation = (this.edited ??= createLightOperation(forms).parse(this.value, thing))
    const changeOperation = (edit: () => void) =>
      change(() => {
        edit()
        this.value = operation.toTimerDo(operation)
      })
    return {
      ...getChoice(operation, forms),
      word: operation.switch,
      mayFlip: Boolean(this.otherProps['supportFlip']?.()),
      onTurn: (word: string) =>
        changeOperation(() => {
          operation[word === 'on' ? 'turnOn' : 'turnOff'](operation)
          operation.switch = word
        }),
      onChange: (chosenLight: Parameters<typeof writeChosenLight>[1]) =>
        changeOperation(() => writeChosenLight(operation, chosenLight, forms)),
      page: <ActionPageRow {...{ operation, forms, thing }} onChange={() => changeOperation(() => undefined)} />,
    }
  }
}

/** What a light with these forms does in scenes; as a condition it is on or off. */
export function lightTasks(forms: ActionForms): SceneTemplate {
  class Task extends LightActionTask {
    get forms(): ActionForms {
      return forms
    }
    static override createWithObject(params: Params, device: any): SceneOperation[] {
      return 'switch' in params || 'ltype' in params ? [new Task({ key, device, value: params, enable: true })] : []
    }
  }
  return { ...onOff('switch'), taskOperations: { [key]: Task } }
}
