import { writeLength } from '../../core/util/words'
import type { Thing } from '../../things/model/Thing'
import type { Operation } from '../../things/timers/DeviceTimer'
import type { DurationTimer } from '../../things/timers/DurationTimer'
import { DurationType } from '../../things/timers/timerTypes'
import { getChannelName } from './channels'

/** Describes a cycle: "On" or "On 30 min · Off 1 h". If the device has several channels, the name of this one comes first. */
export function describeCycle(thing: Thing, timer: DurationTimer): string {
  const { durationType, period, startSpan, operation, startOperation, endOperation } = timer
  const describePart = (action: Operation, minutes: number) =>
    `${timer.timerScreenDesc(thing, action)} ${writeLength(minutes * 60)}`
  const actions =
    durationType === DurationType.Repeat
      ? timer.timerScreenDesc(thing, operation)
      : `${describePart(startOperation, startSpan)} · ${describePart(endOperation, period - startSpan)}`
  if (thing.timerData.getOutletIndexs().length < 2) return actions
  return `${getChannelName(thing, operation, timer.getOutletIndex())}\n${actions}`
}
