import { readOn } from '../cards/state'
import { stay } from '../kits/channelSwitch/MultiChannelTimerOperation'
import type { Thing } from '../model/Thing'
import type { AnyTimerOperation } from '../templates/template'
import type { DeviceTimer } from './DeviceTimer'

/** The device is on, open or armed: it does already what this would make it do. */
function isActive(thing: Thing, operation: AnyTimerOperation): boolean {
  const isOn = readOn(thing, operation.outlet) ?? readOn(thing)
  if (isOn !== undefined) return isOn
  const action = Object.entries(operation.toTimerDo(operation))
  return action.length > 0 && action.every(([key, value]) => thing.protocol.getReported(key) === value)
}

function proposeChannel(thing: Thing, switches: NonNullable<AnyTimerOperation['switches']>): void {
  const first = switches.find(({ outlet }) => thing.timerData.getFreeOutlets().includes(outlet))
  for (const channel of switches)
    channel.switch = channel !== first ? stay : readOn(thing, channel.outlet) ? 'off' : 'on'
}

type Proposed = Pick<DeviceTimer, 'operation' | 'timerTemplate'>
/**
 * Whoever makes a timer wants something to change: what is on, open, armed or heating is offered the way back, whatever its
 * type calls that. Of several channels the first is turned that may be.
 */
export function propose(thing: Thing, timer: Proposed): void {
  const { operation, timerTemplate } = timer
  if (!operation) return
  if (timerTemplate.mulOutletAble && operation.switches) proposeChannel(thing, operation.switches)
  else if (thing.protocol.work === 'motor' || !isActive(thing, operation)) return // its type knows where the motor is
  else if (timerTemplate.getEnd) timer.operation = timerTemplate.operation!(timerTemplate.getEnd(thing), thing)
  else operation.turnOff?.(operation)
}

/** To know later whether it is still what was proposed. */
export const describeProposal = ({ operation }: Proposed): string => JSON.stringify(operation?.toTimerDo(operation))
/**
 * Turns another channel. What was proposed for one says nothing of another, unless somebody has chosen it. Answers what is
 * proposed from now on.
 */
export function turnTo(thing: Thing, timer: Proposed, outlet: number, proposed?: string): string | undefined {
  const isChosen = describeProposal(timer) !== proposed
  if (timer.operation) timer.operation.outlet = outlet
  if (isChosen) return proposed
  timer.operation?.turnOn?.(timer.operation)
  propose(thing, timer)
  return describeProposal(timer)
}
