import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { ChoiceRow } from '../../../things/kits/pickers/ChoiceRow'
import type { Thing } from '../../../things/model/Thing'
import { Group } from '../../../ui/page/Group'
import { RfChannelPicker } from './RfChannelPicker'
import type { ArmOperation, ChannelOperation } from './timers'

/** Chooses the key whose code a timer sends. */
export function ChannelEditor({ operation, thing }: { operation: ChannelOperation; thing: Thing }) {
  return (
    <RfChannelPicker
      deviceEntity={thing}
      rfChl={operation.rfChl ?? undefined}
      onAfterSelectOperation={(rfChl) => operation.choose(operation, rfChl)}
    />
  )
}

/** Chooses whether a timer arms or disarms a doorbell gateway. */
export function RfHubArmOperationComponent({ operation }: { operation: ArmOperation }) {
  const [state, setState] = useState(operation.setState)
  const chooseState = (next: string) => {
    if (next === 'arm') operation.turnOn(operation)
    else operation.turnOff(operation)
    setState(next)
  }
  const choices = [
    { value: 'arm', text: I18n.t('ARM') },
    { value: 'disarm', text: I18n.t('DISARM') },
  ]
  return (
    <Group>
      <ChoiceRow name={I18n.t('TIMER_ACTION')} choices={choices} value={state} onPress={chooseState} />
    </Group>
  )
}
