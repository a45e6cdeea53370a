import { useState } from 'react'
import { View } from 'react-native'
import { onOff } from '../../../things/kits/sceneKinds'
import { pickerStyles } from '../../../things/kits/pickers/PickerCard'
import { describeOnOff } from '../../../things/scenes/describeOnOff'
import { OnOffOperationComponent } from '../../../things/scenes/OnOffOperationComponent'
import { type OnChangeOperation, SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { ActionChoice } from './ActionChoice'
import { type ActionForms, createLightOperation, describeLight, type LightOperation } from './lightActions'

const key = 'light'

interface PickerProps {
  task: LightActionTask
  onChange?: OnChangeOperation | undefined
}
function TaskPicker({ task, onChange }: PickerProps) {
  const { forms, device } = task
  const [operation] = useState(() => createLightOperation(forms).parse(task.value, device))
  const [, draw] = useState(0)
  const { frame } = pickerStyles.use()
  const change = () => {
    task.take(operation)
    draw((count) => count + 1)
    onChange?.(key, task.value, task.disable)
  }
  return (
    <View>
      <OnOffOperationComponent
        defaultValue={operation.switch}
        showFlip={Boolean(task.otherProps['supportFlip']?.())}
        onSubmitSwitch={(word) => {
          operation[word === 'on' ? 'turnOn' : 'turnOff'](operation)
          if (word === 'flip') Object.assign(operation, { switch: word })
          change()
        }}
      />
      {operation.isOn && (
        <View style={frame}>
          <ActionChoice {...{ operation, forms }} thing={device} onChange={change} />
        </View>
      )}
    </View>
  )
}

/** The same choice as in a timer, as one action of a scene. */
abstract class LightActionTask extends SceneOperation<Params> {
  abstract get forms(): ActionForms

  take(operation: LightOperation): void {
    this.value = operation.toTimerDo(operation)
  }

  override getDefaultValue(): Params {
    return { switch: 'on' }
  }
  override getServerParams(): Params {
    return this.disable ? {} : this.value
  }
  override getDesc(): string {
    return describeLight(this.value, this.forms) ?? ''
  }
  override getSentence(name: string, isCondition: boolean): string {
    const sentence = describeOnOff(name, this.value['switch'], isCondition)
    const light = this.value['switch'] === 'off' ? '' : this.getDesc()
    return light ? `${sentence}, ${light}` : sentence
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return <TaskPicker task={this} onChange={onChange} />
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
