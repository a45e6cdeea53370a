/*
 * Offers On and Off and writes the choice straight into the `operation` object it was given, so
 * whoever holds that object finds the result there.
 */
import { useState } from 'react'
import { I18n } from '../../../../core/texts/I18n'
import { ChoiceRow } from '../../../../things/kits/pickers/ChoiceRow'
import { Group } from '../../../../ui/page/Group'
import type { FanOperation } from './timers'

/** Edits what a timer does with the fan. */
export function ThreeGearFanOperationComponent({ operation }: { operation: FanOperation }) {
  // Read only at mount; later changes to `operation.fan` from elsewhere don't reach the row.
  const [isOn, setOn] = useState(operation.fan === 'on')
  const choose = (word: string) => {
    if (word === 'on') operation.turnOn(operation)
    else operation.turnOff(operation)
    // Changing `operation` in place doesn't make React render; this does.
    setOn(word === 'on')
  }
  return (
    <Group>
      <ChoiceRow
        name={I18n.t('ALL_DEVICE_LIST_SWITCH')}
        choices={[
          { value: 'on', text: I18n.t('ON') },
          { value: 'off', text: I18n.t('OFF') },
        ]}
        value={isOn ? 'on' : 'off'}
        onPress={choose}
      />
    </Group>
  )
}
