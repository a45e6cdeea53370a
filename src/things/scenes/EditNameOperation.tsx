/*
 * Shows a text field for a scene's name and keeps the result as the value of the operation. Each
 * change goes from the field through `onChangeName`, which stores the name and reports it under
 * the operation's key. The field has its own copy of the text, so the two may differ while it is
 * empty.
 */
import { useState } from 'react'
import { I18n } from '../../core/texts/I18n'
import { QXTextInput } from '../../ui/rows/QXTextInput'
import type { Params } from '../templates/template'
import { type OnChangeOperation, SceneOperation, type SceneOperationProps } from './sceneContract'

interface ComponentProps {
  defaultValue?: string | null
  onChangeName(text: string): void
}

export function EditNameOperationComponent({ defaultValue, onChangeName }: ComponentProps) {
  // `defaultValue` counts only at the first render. If the old name is `Evening` and the user
  // clears the field, the operation's value becomes `Evening` again while the field stays empty
  // for typing.
  const [value, setValue] = useState(defaultValue ?? '')
  const change = (text: string) => {
    setValue(text)
    onChangeName(text)
  }
  return <QXTextInput leftText={I18n.t('NAME')} value={value} onChangeText={change} onRight={() => change('')} />
}

type Props = SceneOperationProps & { sceneData: { name: string } }

/** Edits the name of a scene that the device stores. An empty name becomes the old one again. */
export class EditNameOperation extends SceneOperation<string | null> {
  static readonly EDIT_NAME_KEY = 'name'
  static readonly ACTION_PARAMS = { name: [''] }
  readonly sceneData: { name: string }

  constructor(props: Props) {
    super(props)
    this.sceneData = props.sceneData
  }
  static createWithProtocol({ params = {}, ...props }: Props & { params?: Params }): EditNameOperation {
    // A name among the scene's params goes first; without one, editing starts from the scene's
    // present name.
    return new EditNameOperation({ ...props, value: params['name'] ?? props.sceneData.name })
  }
  override getDefaultValue(): null {
    return null
  }
  onChangeName(name: string, onChange?: OnChangeOperation): void {
    this.value = name || this.sceneData.name
    onChange?.(this.key, this.value)
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return (
      <EditNameOperationComponent
        defaultValue={this.value}
        onChangeName={(name) => this.onChangeName(name, onChange)}
      />
    )
  }
}
