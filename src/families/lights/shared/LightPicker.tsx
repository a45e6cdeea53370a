import { type ComponentProps, type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { pickerStyles } from '../../../things/kits/pickers/PickerCard'
import { type OnOffChoice, OnOffOperationComponent } from '../../../things/scenes/OnOffOperationComponent'
import { type OnChangeOperation, SceneOperation } from '../../../things/scenes/sceneContract'
import { LightChoice } from './LightChoice'

interface Props extends Omit<ComponentProps<typeof LightChoice>, 'mayStay'> {
  /** What becomes of the switch. */
  word: string | undefined
  mayFlip?: boolean
  onTurn(word: OnOffChoice): void
  /** Leads to where the chosen kind of light is set, for those with a page of its own. */
  page?: ReactNode
}

/** On or off, and for on also how the light shall shine: a wish comes in, and another one goes out. */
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

/** Does to the task what `edit` says, draws it anew and tells the scene's editor. */
export type ChangeTask = (edit: () => void) => void

function Picker({ task, onChange }: { task: WholeLightTask<any>; onChange?: OnChangeOperation | undefined }) {
  const [, draw] = useState(0)
  const change: ChangeTask = (edit) => {
    edit()
    draw((count) => count + 1)
    onChange?.(task.key, task.value, task.disable)
  }
  return <LightPicker {...task.getPicker(change)} />
}

/** An action that sets a whole light at once. Its type only says what a wish is in its own params. */
export abstract class WholeLightTask<V> extends SceneOperation<V> {
  abstract getPicker(change: ChangeTask): Props

  override renderTaskPicker(onChange?: OnChangeOperation) {
    return <Picker task={this} onChange={onChange} />
  }
}

export const choiceStyles = createStyles(() => ({ choice: { padding: HorizontalSize(28) } }))
