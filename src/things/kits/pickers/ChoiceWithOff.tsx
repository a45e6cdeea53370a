import { useImperativeHandle, useState, type Ref } from 'react'
import { type Choice, ChoiceBar } from '../../../ui/page/ChoiceBar'
import { PickerCard } from './PickerCard'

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

/** An optional action of a scene: a second press on the choice removes it. */
export function ChoiceWithOff<V extends string | number>({ ref, name, choices, value, onChoose }: Props<V>) {
  const [chosen, setChosen] = useState(value)
  useImperativeHandle(ref, () => ({ clear: () => setChosen(undefined) }))
  const press = (next: V) => {
    const taken = next === chosen ? undefined : next
    setChosen(taken)
    onChoose(taken)
  }
  return (
    <PickerCard title={name}>
      <ChoiceBar label={name} choices={choices} value={chosen} onPress={press} />
    </PickerCard>
  )
}
