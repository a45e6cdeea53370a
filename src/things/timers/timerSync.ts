import { NETWORK_DISABLE } from '../../connectivity/operator/shareErrors'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { toList } from '../../core/util/outside'
import { changeRecord } from '../changes/changeRecord'
import { readItem } from '../changes/readItem'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { tellTimerFailure } from './timerErrors'
import { findTimer, getAllTimers, type TimerLists, without } from './timerLists'
import { writeTimers, type Written } from './writeTimers'

// Several phones write the same lists: each change begins with a new reading, and the last one holds.

/** How long to wait before `restoreLost` looks, so that the other phone's write has arrived. */
const restoreDelay = 2_000

const workParams = ['workMode', 'lock', 'locks']
/** Takes over from the cloud what the device's channels do, as timers depend on it and another phone may have changed it. */
function followWork({ protocol, mdns }: Thing, params: Params): void {
  const workValues = Object.entries(params).filter(([key]) => workParams.includes(key))
  if (workValues.length && protocol?.work && !mdns)
    protocol.updateParams(Object.fromEntries(workValues), 'updateFromServer')
}

/** Reads the device's timers from the cloud. */
async function readRecord(thing: Thing): Promise<TimerLists> {
  if (!netWorkStore.network.isNetConnected) throw NETWORK_DISABLE
  const { timerData } = thing
  const { params, tags } = await readItem(thing, 'params.timers', 'tags.disable_timers')
  followWork(thing, params)
  timerData.read(thing, { device: toList(params.timers), tag: toList(tags.disable_timers) })
  return { enabled: timerData.enableTimerList, disabled: timerData.disableTimerList }
}

/** The result of a change of the timers. */
export interface Changed extends Written {
  /** A request to the cloud has failed, and the device was never asked. */
  isOfCloud?: boolean
}

/**
 * Reads the device's newest timers, which another phone may have changed, and writes what `next` makes of them; nothing if it
 * returns undefined. With `more` these params are sent to the device together with its timers.
 */
export async function changeTimers(
  thing: Thing,
  next: (now: TimerLists) => TimerLists | undefined,
  more?: Params,
): Promise<Changed> {
  let before: TimerLists = { enabled: [], disabled: [] }
  const { error, reply, failed, record } = await changeRecord<TimerLists, Written>({
    key: `timers of ${thing.deviceid}`,
    read: async () => (before = await readRecord(thing)),
    change: next,
    write: (lists) => writeTimers(thing, lists, more),
    toPlain: ({ enabled, disabled }) => [enabled, disabled].map((timers) => timers.map((timer) => timer.toJson())),
  })
  if (failed === 'write') void readAgain(thing) // it may have been done, and only the answer was lost
  else if (reply) restoreLost(thing, before, record!)
  return { ...reply, error, isOfCloud: Boolean(error) && !reply?.device }
}

/**
 * Puts back a timer that another phone has lost. It may have written an older list at the same moment, without a timer that
 * this phone has just switched off. So the timer is looked for once more, and put back as off. If there are no timers at all,
 * they were deleted.
 */
function restoreLost(thing: Thing, before: TimerLists, next: TimerLists): void {
  const { timerData } = thing
  for (const { mId } of without(getAllTimers(before), getAllTimers(next))) timerData.deleted.add(mId)
  const switchedOff = next.disabled.filter((timer) => findTimer(before.enabled, timer))
  if (!switchedOff.length) return
  const putBack = (now: TimerLists) => {
    const lost = without(switchedOff, getAllTimers(now)).filter(({ mId }) => !timerData.deleted.has(mId))
    return lost.length && getAllTimers(now).length ? { ...now, disabled: [...now.disabled, ...lost] } : undefined
  }
  const latest = Date.now() + 2 * restoreDelay
  setTimeout(() => {
    // a phone that has slept comes here late: another user may have deleted the timer meanwhile
    if (Date.now() < latest && timerData.isCurrent()) void changeTimers(thing, putBack)
  }, restoreDelay)
}

/** Reads the timers again, and shows them. */
export async function readAgain(thing: Thing): Promise<void> {
  if (thing.timerData.isCurrent()) await changeTimers(thing, () => undefined)
}

/** Replaces the device's timers. True if that worked; otherwise the user is told. */
export async function rewrite(thing: Thing, next: (now: TimerLists) => TimerLists): Promise<boolean> {
  const changed = await changeTimers(thing, next)
  if (changed.error) tellTimerFailure(thing, changed)
  return !changed.error
}
