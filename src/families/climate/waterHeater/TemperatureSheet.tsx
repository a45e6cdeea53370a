/*
 * Lets the user pick a target temperature on a slider and confirm it with a button. The slider
 * only changes the sheet's own state; the button closes the sheet and then sends the command, so
 * sliding alone never reaches the heater.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { mideaError } from '../../../core/errors/mideaError'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { MainButton } from '../../../ui/page/Buttons'
import { LevelSlider } from '../appliance/LevelSlider'
import { highestTarget, lowestTarget, MIDEA_WATER_HEATER_PROTOCOL } from './protocol'

/** Chooses the target temperature, and sends it if the user has changed it and confirms. */
export const TemperatureSheet = observer(function TemperatureSheet({ thing, onDone }: Props) {
  // Undefined until the slider is used; until then the slider shows the reported target.
  // Afterwards the user's choice wins over later reports.
  const [chosen, setChosen] = useState<number>()
  const device = toCurrent(thing)
  const protocol = stateOf(device, MIDEA_WATER_HEATER_PROTOCOL)
  if (!protocol) return null
  const confirm = () => {
    onDone()
    // The sheet is already closed here, so it also closes when nothing is sent: after an untouched
    // slider or during a fault.
    if (chosen === undefined || protocol.isError) return
    void commandThing(device, protocol.setTemperature(chosen), { customErrorConfig: mideaError })
  }
  return (
    <>
      <LevelSlider
        name={I18n.t('THERMOSTAT_SET_AT')}
        value={chosen ?? protocol.temperature}
        min={lowestTarget}
        max={highestTarget}
        unit=" ℃"
        onChoose={setChosen}
      />
      <MainButton name={I18n.t('CONFIRM')} onPress={confirm} />
    </>
  )
})
interface Props {
  thing: Thing
  onDone(): void
}
