/*
 * Lets the user set a countdown after which an air conditioner turns on or off, or cancel it. Two
 * rows choose the action and a wheel the length; nothing is sent until the button is pressed,
 * which passes both to `setTimer` in one command.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { mideaError } from '../../../core/errors/mideaError'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'
import { useAsked } from '../../../things/command/useAsked'
import { commandThing } from '../../../things/command/commandThing'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { Wheels } from '../../../ui/pickers/Wheels'
import { AIR_CONDITIONER_PROTOCOL } from './protocol'

const halfHour = 30 * 60
/** The lengths that a countdown can have: up to eight hours, in seconds. */
const lengths = Array.from({ length: 16 }, (_, index) => halfHour * (index + 1))

/** Sets a countdown that toggles the device, or cancels it. */
export const CountdownSchedulePicker = observer(function CountdownSchedulePicker({ thing, onDone }: Props) {
  // Holds the text key of the chosen action, not its row, so that it can be compared with what the
  // device would do now. Undefined stands for the first row, which cancels.
  const [chosen, setChosen] = useState<TextKey>()
  // A position in `lengths`, not a number of seconds: 0 is half an hour, 3 is two hours and 15 is
  // eight hours. `setTimer` receives this position.
  const [length, setLength] = useState(0)
  const [asked, ask] = useAsked<'countdown'>()
  const device = toCurrent(thing)
  const protocol = stateOf(device, AIR_CONDITIONER_PROTOCOL)
  if (!protocol) return null
  const toggleText = protocol.isOn() ? 'SCHEDULE_OFF' : 'SCHEDULE_ON'
  const action = Number(chosen === toggleText) // "Turn off later" doesn't become "Turn on later" if the device goes off
  const confirm = async () => {
    const sending = commandThing(device, protocol.setTimer(action, length), { customErrorConfig: mideaError })
    // The picker closes only if the command succeeds; otherwise it stays open with the choice
    // intact.
    if (await ask('countdown', sending)) onDone()
  }
  const chooseAction = (next: number) => {
    // Changing to the other row puts the wheel back to half an hour, while pressing the picked row
    // again keeps the chosen length.
    if (next !== action) setLength(0)
    setChosen(next ? toggleText : undefined)
  }
  // The order matters, because a row's index is its action: 0 cancels and 1 starts a countdown.
  const choices = [I18n.t(protocol.isCountingDown ? 'COUNTDOWN_END' : 'CANCEL_SCHEDULE'), I18n.t(toggleText)]
  return (
    <>
      <Group>
        {choices.map((name, index) => (
          <Row key={name} name={name} picked={action === index} onPress={() => chooseAction(index)} />
        ))}
      </Group>
      {action > 0 && (
        <Wheels list={[lengths.map(writeLength)]} value={[length]} onChange={(_, index) => setLength(index)} />
      )}
      <MainButton name={I18n.t('confirm')} busy={Boolean(asked)} onPress={() => void confirm()} />
    </>
  )
})
interface Props {
  thing: Thing
  onDone(): void
}
