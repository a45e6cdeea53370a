import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import type { TimerOperation } from '../../templates/template'
import { ChoiceRow } from '../pickers/ChoiceRow'

interface Props {
  operation: TimerOperation
  onChange?(): void
}

/** Edits what a timer does with a device that goes on and off. */
export function TimerSwitchOperationComponent({ operation, onChange }: Props) {
  const [isOn, setOn] = useState(operation.isOn)
  const choose = (word: string) => {
    if (word === 'on') operation.turnOn(operation)
    else operation.turnOff(operation)
    setOn(word === 'on')
    onChange?.()
  }
  const choices = [
    { value: 'on', text: I18n.t('ON') },
    { value: 'off', text: I18n.t('OFF') },
  ]
  return (
    <Group>
      <ChoiceRow name={I18n.t('TIMER_ACTION')} choices={choices} value={isOn ? 'on' : 'off'} onPress={choose} />
    </Group>
  )
}
