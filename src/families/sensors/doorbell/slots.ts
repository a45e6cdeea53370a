import type { TextKey } from '../../../core/texts/I18n'
import { isRecord, toList } from '../../../core/util/outside'
import { isSame } from '../../../things/changes/mergeEdits'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { type DoNotDisturbSlot, DoNotDisturbTimeUtils, readCycle } from './DoNotDisturbTimeUtils'

type Slots = readonly DoNotDisturbSlot[]

/** Whether a quiet time runs past midnight, which the doorbell can't handle. */
const isBackwards = ({ type, range }: DoNotDisturbSlot): boolean =>
  type === 'range' && Boolean(range) && !DoNotDisturbTimeUtils.getTimeCompare(...range!)

/** Whether a quiet time is on, but has no days, and so never begins. */
const isIdle = ({ enable, cycle }: DoNotDisturbSlot): boolean => enable && !readCycle(cycle).length
/** The message for an invalid quiet time. */
function findFault(slot: DoNotDisturbSlot): TextKey | undefined {
  if (isIdle(slot)) return 'SENSOR_NO_DAY'
  return isBackwards(slot) ? 'DO_NOT_DISTURB_TIPS' : undefined
}

const isReadable = (slot: DoNotDisturbSlot): boolean =>
  isRecord(slot) && typeof slot.id === 'string' && typeof slot.cycle === 'string' && Array.isArray(slot.range ?? [])
/** All quiet times of a doorbell, also those that this app can't read: they are sent back unchanged. */
export const getSlots = ({ params }: Thing): Slots => toList<DoNotDisturbSlot>(params['doNotDisturbTimeSlots'])
export const getReadableSlots = (thing: Thing): Slots => getSlots(thing).filter(isReadable)

/** Reads and changes the quiet times of a doorbell. Each change writes the whole list, and refuses invalid times. */
export const slotsOf = (thing: Thing): Stored<Slots> =>
  paramsOf(thing, ['doNotDisturbTimeSlots'], getSlots, (doNotDisturbTimeSlots) => ({ doNotDisturbTimeSlots }), {
    check: (next, fresh) =>
      next
        .filter((slot) => isReadable(slot) && !fresh.some((one) => isSame(one, slot)))
        .map(findFault)
        .find(Boolean),
  })
export const deleteSlot = (thing: Thing, id: string): Promise<boolean> =>
  slotsOf(thing).change((all) => all.filter((one) => one?.id !== id))
