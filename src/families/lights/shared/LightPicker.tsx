import type { ComponentProps, ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { pickerStyles } from '../../../things/kits/pickers/PickerCard'
import { useRedraw } from '../../../things/kits/useRedraw'
import { type OnOffChoice, OnOffOperationComponent } from '../../../things/scenes/OnOffOperationComponent'
import { type OnChangeOperation, SceneOperation } from '../../../things/scenes/sceneContract'
import { LightChoice } from './LightChoice'

interface Props extends Omit<ComponentProps<typeof LightChoice>, 'mayStay'> {
  /** Whether the action turns the light on or off. */
  word: string | undefined
  /** Also offers to switch the light to its other state. */
  mayFlip?: boolean
  onTurn(word: OnOffChoice): void
  /** Opens the page of the chosen kind of light, if it has one. */
  page?: ReactNode
}

/** Chooses on or off, and for "on" also the light. */
function LightPicker({ word, mayFlip, onTurn, page, ...choice }: Props) {
  const { frame } = pickerStyles.use()
  const { choice: inside } = choiceStyles.use()
  return (
    <View>
      <OnOffOperationComponent defaultValue={word} showFlip={mayFlip} onSubmitSwitch={(next) => onTurn(next ?? 'on')} />
      {word !== 'off' && word !== 'flip' && (
        <View style={frame}>
          <View style={inside}>
            <LightChoice mayStay {...choice} />
          </View>
          {page}
        </View>
      )}
    </View>
  )
}

/** Changes the task, renders it again and notifies the scene's editor. */
export type ChangeTask = (edit: () => void) => void

/** The picker of a scene's action; it is rendered again after each change. */
function Picker({ task, onChange }: { task: WholeLightTask<any>; onChange?: OnChangeOperation | undefined }) {
  const redraw = useRedraw()
  const change: ChangeTask = (edit) => {
    edit()
    redraw()
    onChange?.(task.key, task.value, task.disable)
  }
  return <LightPicker {...task.getPicker(change)} />
}

/** An action that sets all values of a light together. The type only converts them to its own params. */
export abstract class WholeLightTask<V> extends SceneOperation<V> {
  /** The props of the picker that edits this action. */
  abstract getPicker(change: ChangeTask): Props

  override renderTaskPicker(onChange?: OnChangeOperation) {
    return <Picker task={this} onChange={onChange} />
  }
}

export const choiceStyles = createStyles(() => ({ choice: { padding: HorizontalSize(28) } }))
