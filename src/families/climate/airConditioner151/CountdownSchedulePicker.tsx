import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { mideaError } from '../../../core/errors/mideaError'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { MainButton } from '../../../ui/page/Buttons'
import { Wheels } from '../../../ui/pickers/Wheels'
import { getTimeHour } from './countdown'
import { AIR_CONDITIONER_PROTOCOL } from './protocol'

const noHours = Array.from({ length: 6 }, () => '')

/** Counts down to the state that the device isn't in, or calls that off. */
export const CountdownSchedulePicker = observer(function CountdownSchedulePicker({ thing, onDone }: Props) {
  const [action, setAction] = useState(0)
  const [hour, setHour] = useState(0)
  const device = findCurrent(thing) ?? thing
  const protocol = stateOf(device, AIR_CONDITIONER_PROTOCOL)
  if (!protocol) return null
  const turn = (column: number, index: number) => {
    if (column === 0) setAction(index)
    setHour(column === 0 ? 0 : index)
  }
  const confirm = () => {
    onDone()
    void commandThing(device, protocol.setTimer(action, hour), { customErrorConfig: mideaError })
  }
  const operate = I18n.t(protocol.isOn() ? 'SCHEDULE_OFF' : 'SCHEDULE_ON')
  return (
    <>
      <Wheels
        isNeedSetValue
        list={[[I18n.t('CANCEL_SCHEDULE'), operate], action ? getTimeHour() : noHours]}
        value={[action, hour]}
        onChange={turn}
      />
      <MainButton name={I18n.t('confirm')} onPress={confirm} />
    </>
  )
})
interface Props {
  thing: Thing
  onDone(): void
}
