/*
 * Shows one card with a bar of choices per outlet of a device, and keeps the chosen states as a
 * list of channels. A press builds a new list, stores it for display and hands the same list to
 * the parent, so both stay in step.
 */
import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { PickerCard } from '../pickers/PickerCard'
import type { Channel } from './records'

interface Props {
  device: Thing
  values: readonly Channel[]
  /** Offers "Toggle". */
  flip?: boolean
  /** Offers "No change". Without it, a second press removes the choice. */
  keep?: boolean
  onSubmitSwitch(values: Channel[]): void
}

/** Chooses a state for each channel, for an action or a condition. */
export function ChannelPicker({ device, values, flip, keep, onSubmitSwitch }: Props) {
  // `values` only sets the first state; a later change of the prop doesn't reach the picker while
  // it stays mounted.
  const [chosen, setChosen] = useState(values)
  const outlets = DeviceHelper.getOutlets(device)
  const choices = [
    { value: 'on', text: I18n.t('ON') },
    { value: 'off', text: I18n.t('OFF') },
    ...(flip ? [{ value: 'flip', text: I18n.t('REVERSE') }] : []),
    ...(keep ? [{ value: 'keep', text: I18n.t('KEEP') }] : []),
  ]
  const choose = (outlet: number, word: string) => {
    const others = chosen.filter((channel) => channel.outlet !== outlet)
    // Without `keep`, pressing "on" again for a channel that is already "on" drops its entry, so
    // the list may become empty. With `keep`, the entry stays.
    const isTakenBack = !keep && chosen.length > others.length && getChosenState(outlet) === word
    // Sorting keeps the order of outlets whatever the order of presses: with outlet 1 chosen
    // first, pressing "on" for outlet 0 gives 0, 1.
    const next = isTakenBack ? others : [...others, { outlet, switch: word }].sort((a, b) => a.outlet - b.outlet)
    setChosen(next)
    onSubmitSwitch(next)
  }
  const getChosenState = (outlet: number) =>
    chosen.find((channel) => channel.outlet === outlet)?.switch ?? (keep ? 'keep' : undefined)
  return (
    <>
      {outlets.map((outlet) => {
        const name = outlets.length === 1 ? device.name : DeviceHelper.getDeviceChannelName(device, outlet)
        return (
          <PickerCard key={outlet} title={name}>
            <ChoiceBar
              label={name}
              choices={choices}
              value={getChosenState(outlet)}
              onPress={(word) => choose(outlet, word)}
            />
          </PickerCard>
        )
      })}
    </>
  )
}
