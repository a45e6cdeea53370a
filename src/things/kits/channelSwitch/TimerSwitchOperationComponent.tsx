import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import type { AnyTimerOperation } from '../../templates/template'
import { ChoiceRow } from '../pickers/ChoiceRow'

interface Props {
  operation: AnyTimerOperation
  /** The choice that this device doesn't support. */
  notSupportOperate?: 'on' | 'off'
  /** The texts of the two choices, if not "On" and "Off". */
  onStr?: string
  offStr?: string
  onChange?(): void
}

/** Chooses between "On" and "Off" for a timer. */
export function TimerSwitchOperationComponent(props: Props) {
  const { operation, notSupportOperate, onStr = I18n.t('ON'), offStr = I18n.t('OFF'), onChange } = props
  const [isOn, setOn] = useState(operation.isOn)
  const choose = (word: string) => {
    if (word === 'on') operation.turnOn?.(operation)
    else operation.turnOff?.(operation)
    setOn(word === 'on')
    onChange?.()
  }
  const choices = [
    { value: 'on', text: onStr },
    { value: 'off', text: offStr },
  ].filter(({ value }) => value !== notSupportOperate)
  return (
    <Group>
      <ChoiceRow name={I18n.t('TIMER_ACTION')} choices={choices} value={isOn ? 'on' : 'off'} onPress={choose} />
    </Group>
  )
}
