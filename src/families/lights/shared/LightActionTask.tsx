import { onOff } from '../../../things/kits/sceneKinds'
import { describeOnOff } from '../../../things/scenes/describeOnOff'
import type { SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { ActionPageRow, getChoice } from './ActionChoice'
import { type ActionForms, createLightOperation, describeLight, type LightOperation } from './lightActions'
import { type ChangeTask, WholeLightTask } from './LightPicker'
import { writeChosenLight } from './chosenLight'

/** The name under which a device's scene actions hold this one. */
const key = 'light'

/** What a scene does with a light; the choices are the same as in a timer. */
abstract class LightActionTask extends WholeLightTask<Params> {
  /** How this type of light stores its actions. */
  abstract get forms(): ActionForms
  /** Keeps the chosen values of each kind of light while the user switches between the kinds. */
  private edited?: LightOperation

  override getDefaultValue(): Params {
    return { switch: 'on' }
  }
  /** The action as the cloud stores it. */
  override getServerParams(): Params {
    return this.disable ? {} : this.value
  }
  /** The chosen light in words, such as its colour and brightness. */
  override getDesc(): string {
    return describeLight(this.value, this.forms) ?? ''
  }
  /** The action as a sentence: “Turn on Hall light, White 40 %”. */
  override getSentence(name: string, isCondition: boolean): string {
    const sentence = describeOnOff(name, this.value['switch'], isCondition)
    const light = this.value['switch'] === 'off' ? '' : this.getDesc()
    return light ? `${sentence}, ${light}` : sentence
  }
  /** The props of the picker that edits this action. */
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
    /** Reads a stored action; empty if it isn't one of a light. */
    static override createWithObject(params: Params, device: any): SceneOperation[] {
      return 'switch' in params || 'ltype' in params ? [new Task({ key, device, value: params, enable: true })] : []
    }
  }
  return { ...onOff('switch'), taskOperations: { [key]: Task } }
}
