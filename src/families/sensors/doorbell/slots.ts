import type { TextKey } from '../../../core/texts/I18n'
import { isRecord, toList } from '../../../core/util/outside'
import { isSame } from '../../../things/changes/mergeEdits'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { type DoNotDisturbSlot, DoNotDisturbTimeUtils, readCycle } from './DoNotDisturbTimeUtils'

type Slots = readonly DoNotDisturbSlot[]

const isBackwards = ({ type, range }: DoNotDisturbSlot): boolean =>
  type === 'range' && Boolean(range) && !DoNotDisturbTimeUtils.getTimeCompare(...range!)

/** A quiet time without days never begins. */
const isIdle = ({ enable, cycle }: DoNotDisturbSlot): boolean => enable && !readCycle(cycle).length
function findFault(slot: DoNotDisturbSlot): TextKey | undefined {
  if (isIdle(slot)) return 'SENSOR_NO_DAY'
  return isBackwards(slot) ? 'DO_NOT_DISTURB_TIPS' : undefined
}

const isReadable = (slot: DoNotDisturbSlot): boolean =>
  isRecord(slot) && typeof slot.id === 'string' && typeof slot.cycle === 'string' && Array.isArray(slot.range ?? [])
/** Entries that this app can't read go back to the host as they came. */
export const getSlots = ({ params }: Thing): Slots => toList<DoNotDisturbSlot>(params['doNotDisturbTimeSlots'])
export const getReadableSlots = (thing: Thing): Slots => getSlots(thing).filter(isReadable)

/** The hours in which the doorbell stays quiet. It takes only the whole list. */
export const slotsOf = (thing: Thing): Stored<Slots> =>
  paramsOf(thing, ['doNotDisturbTimeSlots'], getSlots, (doNotDisturbTimeSlots) => ({ doNotDisturbTimeSlots }), {
    check: (next, fresh) =>
      next
        .filter((slot) => isReadable(slot) && !fresh.some((one) => isSame(one, slot)))
        .map(findFault)
        .find(Boolean),
  })
