import { OnOffOperationComponent } from '../../scenes/OnOffOperationComponent'
import type { TimerOperation } from '../../templates/template'

/** Edits what a timer does with a device that goes on and off. */
export function TimerSwitchOperationComponent({ operation }: { operation: TimerOperation }) {
  const choose = (word: string) => (word === 'on' ? operation.turnOn(operation) : operation.turnOff(operation))
  return <OnOffOperationComponent defaultValue={operation.isOn ? 'on' : 'off'} onSubmitSwitch={choose} />
}
