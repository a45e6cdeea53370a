import { createRef } from 'react'
import type { Choice } from '../../../ui/page/ChoiceBar'
import { type OnChangeOperation, SceneOperation, type SceneOperationProps } from '../../scenes/sceneContract'
import type { Params } from '../../templates/template'
import { type ChoiceHandle, ChoiceWithOff } from './ChoiceWithOff'

/** A scene's condition or action that offers a few choices, of which one or none is chosen. */
export abstract class ChoiceOperation<V extends string | number> extends SceneOperation<V | undefined> {
  private readonly picker = createRef<ChoiceHandle>()
  protected abstract getName(): string
  protected abstract getChoices(): readonly Choice<V>[]
  /** The value while nothing is chosen. */
  protected readonly none: V | undefined = undefined

  constructor(props: SceneOperationProps) {
    super(props)
    this.disable ||= this.value === undefined
  }
  override getServerParams(): Params {
    return this.disable || this.value === undefined ? {} : { [this.key]: this.value }
  }

  _onSelectInside(value: V | undefined, callback?: OnChangeOperation): void {
    this.disable = value === undefined
    this.value = value ?? this.none
    callback?.(this.key, this.value, this.disable)
  }
  /** Removes the choice, as it can't go together with another one. */
  protected switchOff(): void {
    this.disable = true
    this.value = this.none
    this.picker.current?.clear()
  }
  protected renderPicker(onChange?: OnChangeOperation) {
    return (
      <ChoiceWithOff
        ref={this.picker}
        name={this.getName()}
        choices={this.getChoices()}
        value={this.disable ? undefined : this.value}
        onChoose={(value) => this._onSelectInside(value, onChange)}
      />
    )
  }
}
