import type { ReactNode } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { useRedraw } from '../../../things/kits/useRedraw'
import { type OnChangeOperation, SceneOperation, type SceneOperationProps } from '../../../things/scenes/sceneContract'
import type { Params } from '../../../things/templates/template'
import { TimerOperatorSection } from './sections'

interface EditorProps {
  part: ScenePart<any>
  onChange?: OnChangeOperation | undefined
  navigation?: ScreenNavigation | undefined
}
/** The control of one part, and the switch that takes the part out of the action. */
function Editor({ part, onChange, navigation }: EditorProps) {
  const redraw = useRedraw()
  const change = (value: unknown, isOn: boolean) => {
    const wasOff = part.disable
    part.choose(value, isOn)
    redraw()
    onChange?.(wasOff === isOn ? `${part.key}.disable` : part.key, wasOff === isOn ? !isOn : part.value)
  }
  return (
    <TimerOperatorSection
      title={I18n.t(part.title)}
      value={part.disable ? undefined : part.figure}
      ifForbid={part.disable}
      onDisableChanged={(isOn) => change(undefined, isOn)}
    >
      {!part.disable && part.renderChoice((value) => change(value, true), navigation)}
    </TimerOperatorSection>
  )
}

/** One part of a light in a scene's action; its switch takes it out of the action. */
export abstract class ScenePart<V = Params> extends SceneOperation<V> {
  abstract readonly title: TextKey
  /** The control with which the user chooses the value. */
  abstract renderChoice(choose: (value: V) => void, navigation?: ScreenNavigation): ReactNode
  /** The value as a text, for the list of actions. */
  abstract describe(): string

  constructor(props: SceneOperationProps) {
    super(props)
    this.disable ||= props.value === undefined
  }
  /** The value that is shown beside the title. */
  get figure(): string | undefined {
    return undefined
  }
  /** Sets the value; without `isOn` the part is taken out of the action. */
  choose(value: V | undefined, isOn: boolean): void {
    this.value = value ?? this.value
    this.disable = !isOn
  }
  override getDesc(): string {
    return this.disable ? '' : this.describe()
  }
  override renderTaskPicker(onChange?: OnChangeOperation, _device?: any, navigation?: ScreenNavigation) {
    return <Editor key={String(this.disable)} part={this} {...{ onChange, navigation }} />
  }
}
