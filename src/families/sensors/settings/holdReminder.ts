import { toNumber, toRecord } from '../../../core/util/outside'
import { writeLength } from '../../../core/util/words'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import { readNoticed } from '../../../things/kits/readings/states'
import type { Thing } from '../../../things/model/Thing'

/** When the user is reminded that a door was left open. */
interface HoldReminder {
  /** 1 if it is on. */
  enabled: number
  /** In minutes. */
  time: number
}

const defaultTime = 10
const read = ({ params }: Thing): HoldReminder => {
  const { enabled, time, ...rest } = toRecord(params['holdReminder'])
  return { ...rest, enabled: readNoticed(enabled) ? 1 : 0, time: toNumber(time, defaultTime) }
}
/** Reads and changes the reminder of a sensor that its door was left open. */
export const reminderOf = (thing: Thing): Stored<HoldReminder> =>
  paramsOf(thing, ['holdReminder'], read, (holdReminder) => ({ holdReminder }))

/** The time after which the reminder comes; undefined while it is off. */
export const describeReminder = ({ enabled, time }: HoldReminder): string | undefined =>
  enabled ? writeLength(time * 60) : undefined
