/*
 * Shows a named card with a bar of choices of which one or none is taken. The card keeps the taken
 * choice itself and reports each press through onChoose, with undefined for none. A parent can
 * empty it from outside through the ref.
 */
import { useImperativeHandle, useState, type Ref } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { type Choice, ChoiceBar } from '../../../things/kits/channelSwitch/ChoiceBar'
import { QXText } from '../../../ui/text/QXText'

export interface ChoiceHandle {
  /** Shows that nothing is chosen. */
  clear(): void
}
interface Props<V> {
  ref?: Ref<ChoiceHandle>
  name: string
  choices: readonly Choice<V>[]
  value: V | undefined
  onChoose(value: V | undefined): void
}

/** One thing that a scene may do, or not: a second press on the choice takes it back. */
export function ChoiceWithOff<V extends string | number>({ ref, name, choices, value, onChoose }: Props<V>) {
  const styles = cardStyles.use()
  // The value prop only seeds the state; a later change of it is not shown.
  const [chosen, setChosen] = useState(value)
  // Clearing does not call onChoose, so the parent must drop its own copy.
  useImperativeHandle(ref, () => ({ clear: () => setChosen(undefined) }))
  const press = (next: V) => {
    // With "on" chosen, pressing "on" gives undefined and pressing "off" gives "off".
    const taken = next === chosen ? undefined : next
    setChosen(taken)
    onChoose(taken)
  }
  return (
    <View style={styles.card}>
      <QXText numberOfLines={1}>{name}</QXText>
      <ChoiceBar label={name} choices={choices} value={chosen} onPress={press} />
    </View>
  )
}

const cardStyles = createStyles((colors) => ({
  card: {
    gap: HorizontalSize(20),
    padding: HorizontalSize(28),
    borderRadius: HorizontalSize(28),
    backgroundColor: colors.itemBackgroundColor,
  },
}))
