/*
 * Edits a light action in place: an on/off choice and, unless that choice is off, a picker for the
 * light itself. Both controls first write to the shared `operation` through `turn` or `setWish`,
 * then call `change`, which redraws the editor and hands the operation's key, value and disable
 * state to the parent.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { I18n } from '../../../core/texts/I18n'
import { PickerCard } from '../../../things/kits/pickers/PickerCard'
import { type OnOffChoice, OnOffOperationComponent } from '../../../things/scenes/OnOffOperationComponent'
import type { OnChangeOperation, SceneOperation } from '../../../things/scenes/sceneContract'
import { type Kind, LightChoice, type Wish } from './LightChoice'

/** An action that sets a whole light at once. */
interface LightOperation extends Pick<SceneOperation, 'key' | 'value' | 'disable'> {
  /** What it does with the switch. */
  readonly word: string | undefined
  readonly kinds: readonly Kind[]
  readonly wish: Wish
  turn(word: OnOffChoice | undefined): void
  setWish(wish: Wish): void
}
interface Props {
  operation: LightOperation
  onChange?: OnChangeOperation | undefined
}

/** On or off, and for on also how the light shall shine. */
export function WishEditor({ operation, onChange }: Props) {
  // React can't see that `operation` was mutated, so raising this unread counter is what makes the
  // fields below be read again.
  const [, draw] = useState(0)
  const change = () => {
    draw((count) => count + 1)
    onChange?.(operation.key, operation.value, operation.disable)
  }
  return (
    <View>
      <OnOffOperationComponent
        defaultValue={operation.word}
        onSubmitSwitch={(word) => {
          // Must come before `change`, which reads the operation's new state.
          operation.turn(word)
          change()
        }}
      />
      {operation.word !== 'off' && (
        <PickerCard title={I18n.t('LIGHT_KIND')}>
          <LightChoice
            mayStay
            kinds={operation.kinds}
            wish={operation.wish}
            onChange={(wish) => {
              operation.setWish(wish)
              change()
            }}
          />
        </PickerCard>
      )}
    </View>
  )
}
