import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { PickerCard } from '../pickers/PickerCard'
import { NumberField } from './NumberField'

/** The bounds and the state that the user has chosen. */
interface Chosen {
  from?: number
  to?: number
  /** 1 or 2, of `states`. */
  state?: number
}
interface Props {
  title: string
  unit: string
  isSigned?: boolean
  start: Chosen
  /** Two states that the device reports besides the number, such as "dry" and "damp". */
  states?: { title: string; words: readonly string[] }
  onChange(chosen: Chosen): void
}

/** Asks between which bounds a reading has to be. An empty bound doesn't count. */
export function BoundsPicker({ title, unit, isSigned, start, states, onChange }: Props) {
  const [chosen, setChosen] = useState(start)
  const change = (next: Chosen) => {
    setChosen(next)
    onChange(next)
  }
  const renderField = (key: 'from' | 'to', name: string) => (
    <NumberField
      title={name}
      label={`${title}, ${name}`}
      {...{ unit, isSigned }}
      value={chosen[key]}
      onChange={(value) => change({ ...chosen, [key]: value })}
    />
  )
  return (
    <>
      <PickerCard title={title}>
        {renderField('from', I18n.t('READING_AT_LEAST'))}
        {renderField('to', I18n.t('READING_AT_MOST'))}
      </PickerCard>
      {states && (
        <PickerCard title={states.title}>
          <ChoiceBar
            label={states.title}
            value={chosen.state}
            choices={states.words.map((text, index) => ({ value: index + 1, text }))}
            // a second press removes the choice
            onPress={(state) => change({ ...chosen, state: state === chosen.state ? undefined : state })}
          />
        </PickerCard>
      )}
    </>
  )
}
