import { readOn } from '../cards/state'
import { stay } from '../kits/channelSwitch/MultiChannelTimerOperation'
import type { Thing } from '../model/Thing'
import type { AnyTimerOperation } from '../templates/template'
import type { DeviceTimer } from './DeviceTimer'

/** Whether the device is already in the state that the operation would bring about. */
function isActive(thing: Thing, operation: AnyTimerOperation): boolean {
  const isOn = readOn(thing, operation.outlet) ?? readOn(thing)
  if (isOn !== undefined) return isOn
  const action = Object.entries(operation.toTimerDo(operation))
  return action.length > 0 && action.every(([key, value]) => thing.protocol.getReported(key) === value)
}

/** Proposes to switch the first channel that timers may switch; the others stay as they are. */
function proposeChannel(thing: Thing, switches: NonNullable<AnyTimerOperation['switches']>): void {
  const first = switches.find(({ outlet }) => thing.timerData.getFreeOutlets().includes(outlet))
  for (const channel of switches)
    channel.switch = channel !== first ? stay : readOn(thing, channel.outlet) ? 'off' : 'on'
}

/** The parts of a timer that a proposal changes. */
type Proposed = Pick<DeviceTimer, 'operation' | 'timerTemplate'>
/**
 * Proposes an action for a new timer: the opposite of the device's present state, in the words of its type. If there are
 * several channels, the first one that timers may switch is proposed.
 */
export function proposeAction(thing: Thing, timer: Proposed): void {
  const { operation, timerTemplate } = timer
  if (!operation) return
  if (timerTemplate.mulOutletAble && operation.switches) proposeChannel(thing, operation.switches)
  else if (thing.protocol.work === 'motor' || !isActive(thing, operation)) return // the type of a motor makes its own proposal, by the position
  else if (timerTemplate.getEnd) timer.operation = timerTemplate.operation!(timerTemplate.getEnd(thing), thing)
  else operation.turnOff?.(operation)
}

/** A text to compare later: has the user changed the proposal? */
export const describeProposal = ({ operation }: Proposed): string => JSON.stringify(operation?.toTimerDo(operation))
/**
 * Changes the timer's channel. As long as the user hasn't chosen on or off, the opposite of the new channel's state is
 * proposed. Returns the proposal as a text.
 */
export function setChannel(thing: Thing, timer: Proposed, outlet: number, proposed?: string): string | undefined {
  const isChosen = describeProposal(timer) !== proposed
  if (timer.operation) timer.operation.outlet = outlet
  if (isChosen) return proposed
  timer.operation?.turnOn?.(timer.operation)
  proposeAction(thing, timer)
  return describeProposal(timer)
}
