import type { Result } from '../../core/result'
import { isSame } from '../changes/mergeEdits'
import { getLockedChannels, type Thing } from '../model/Thing'
import { toCurrent } from '../model/useCurrentThing'
import { DeviceFunctionCreator } from '../templates/DeviceFunctionCreator'
import type { Params } from '../templates/template'
import type { DeviceTimer } from './DeviceTimer'
import { findTimer, getAllTimers, type TimerLists, without } from './timerLists'
import { type Changed, changeTimers } from './timerSync'
import { CHECK_TIMER_QUANTITY_ERROR, OperationType, OVERTAKEN, type QXTimerType, type TimerList } from './timerTypes'

type Timers = readonly DeviceTimer[]
const { SUCCESS, ENABLE_LIMIT, TOTAL_LIMIT } = CHECK_TIMER_QUANTITY_ERROR

/** What the owner of a shared device allows: each right is a bit of `permit`. */
const rights = {
  [OperationType.Add]: 8,
  [OperationType.Edit]: 4,
  [OperationType.Delete]: 2,
  [OperationType.Toggle]: 1,
}

/** Puts the timer at the end of its list, the enabled or the disabled ones. */
function putInList({ enabled, disabled }: TimerLists, timer: DeviceTimer): TimerLists {
  const [on, off] = [without(enabled, [timer]), without(disabled, [timer])]
  return timer.enabled ? { enabled: [...on, timer], disabled: off } : { enabled: on, disabled: [...off, timer] }
}
/** Whether the timer would give its channel a second cycle. If there are two already, each can be changed. */
function hasCycle(now: TimerLists, timer: DeviceTimer): boolean {
  if (!timer.isDurationTimer()) return false
  const [outlet] = timer.getOutletIndexs()
  const isThere = (one?: DeviceTimer) => Boolean(one?.isDurationTimer() && one.getOutletIndexs()[0] === outlet)
  return !isThere(findTimer(getAllTimers(now), timer)) && getAllTimers(now).some(isThere)
}
/**
 * Whether the timer no longer fits what the device's channels do. For example it was made while a relay switched lamps, and now
 * the relay drives a motor; or its channel may no longer be on together with another one.
 */
function isOutdated(thing: Thing, timer: DeviceTimer): boolean {
  const { work, lockObject } = thing.protocol ?? {}
  if (!work) return false // the device can't work as anything else
  if (timer.madeFor && work !== timer.madeFor) return true
  const { do: action, startDo, endDo }: Params = timer.toJson()
  const turnsChannels = [action, startDo, endDo].some((one) => one && ('switch' in one || 'switches' in one))
  const locked = getLockedChannels(thing)
  const isLocked = lockObject?.lock === 1 || timer.getOutletIndexs().some((outlet) => locked.includes(outlet))
  return turnsChannels && (work !== 'switches' || isLocked)
}
/** Changes the lists, unless `findReason` returns an error code. */
async function changeUnless(
  thing: Thing,
  findReason: (now: TimerLists) => number | false,
  next: (now: TimerLists) => TimerLists | undefined,
): Promise<Changed> {
  let reason: number | false = false
  const result = await changeTimers(thing, (now) => {
    reason = findReason(now)
    return reason ? undefined : next(now)
  })
  return result.error || !reason ? result : { error: reason }
}
/** Replaces the stored timer by what `next` makes of it. Without `isOn` it stays on or off. Equal timers aren't written. */
const changeStoredTimer = (
  thing: Thing,
  timer: DeviceTimer,
  isOn: number | undefined,
  next: (current: DeviceTimer) => DeviceTimer,
) =>
  changeUnless(
    thing,
    (now) => {
      if (!findTimer(getAllTimers(now), timer)) return OVERTAKEN.GONE
      if (isOn !== 0 && isOutdated(thing, timer)) return OVERTAKEN.OTHER_WORK
      return hasCycle(now, timer) && OVERTAKEN.HAS_CYCLE
    },
    (now) => {
      const current = findTimer(getAllTimers(now), timer)!
      const changed = next(current).cloneTimer(thing)
      changed.enabled = isOn ?? current.enabled
      return isSame(changed.toJson(), current.toJson()) ? undefined : putInList(now, changed)
    },
  )

const getTimers = ({ timerData }: Thing, includeDisabled = true): DeviceTimer[] => [
  ...timerData.enableTimerList,
  ...(includeDisabled ? timerData.disableTimerList : []),
]
const getList = (list: TimerList) => (thing: Thing, includeDisabled?: boolean) =>
  getTimers(thing, includeDisabled).filter((timer) => timer.list === list)

const deleteFromLists = (thing: Thing, timers: Timers) =>
  changeTimers(thing, ({ enabled, disabled }) => {
    if (!timers.some((timer) => findTimer([...enabled, ...disabled], timer))) return undefined
    return { enabled: without(enabled, timers), disabled: without(disabled, timers) }
  })

/** Changes the timers of most device types. Every write returns a result; only success changes the lists on screen. */
export const TimerManager = {
  getTimersListWithTimerType: (thing: Thing, kind: QXTimerType, includeDisabled?: boolean) =>
    getTimers(thing, includeDisabled).filter((timer) => timer.tessaly_timer_type === kind),
  /** The timers that run at a time of day, the countdowns, and those that switch on and off by turns. */
  getTimingTimers: getList('clock'),
  getDelayTimers: getList('countdown'),
  getDurationTimers: getList('cycle'),

  /** Whether the user may change the device's timers so. Reads its newest record, as the owner may change that at any time. */
  checkTimerPermission(thing: Thing, type: OperationType): boolean {
    const { authority, permit }: Params = toCurrent(thing).sharedBy ?? {}
    if (typeof authority?.updateTimers === 'boolean') return authority.updateTimers
    return permit === undefined || permit === null || (Number(permit) & rights[type]) > 0
  },
  /** Whether one more timer may be enabled. Timers that this version can't read count too. */
  checkTimerEnableQuantityLimit(thing: Thing): number {
    const { enableTimerList, unread } = thing.timerData
    const count = enableTimerList.length + unread.enabled.length
    return count + 1 > DeviceFunctionCreator.getTimerNumberLimit(thing).enable ? ENABLE_LIMIT : SUCCESS
  },
  /** Whether there may be one more timer. */
  checkTimerTotaleQuantityLimit(thing: Thing): number {
    const { enableTimerList, disableTimerList, unread } = thing.timerData
    const lists = [enableTimerList, disableTimerList, unread.enabled, unread.disabled]
    const count = lists.reduce((sum, { length }) => sum + length, 0)
    return count + 1 > DeviceFunctionCreator.getTimerNumberLimit(thing).total ? TOTAL_LIMIT : SUCCESS
  },

  /** Adds a timer, unless the device works as something else by now, or the channel has a cycle already. */
  addTimer: (thing: Thing, timer: DeviceTimer): Promise<Result> =>
    changeUnless(
      thing,
      (now) => (isOutdated(thing, timer) ? OVERTAKEN.OTHER_WORK : hasCycle(now, timer) && OVERTAKEN.HAS_CYCLE),
      (now) => putInList(now, timer),
    ),
  /** Changes only whether the stored timer runs. A countdown starts anew, and a moment that has passed gets a new date. */
  toggleTimer: (thing: Thing, timer: DeviceTimer): Promise<Result> =>
    changeStoredTimer(thing, timer, timer.enabled, (current) => {
      const next = current.cloneTimer(thing)
      if (timer.enabled && !current.enabled) next.updateUpdateExpirationTime()
      return next
    }),
  /** Saves the timer as it stands on the user's page. Only `forceEnable` also takes over whether it runs. */
  editTimer: (thing: Thing, timer: DeviceTimer, forceEnable = false): Promise<Result> =>
    changeStoredTimer(thing, timer, forceEnable ? timer.enabled : undefined, (current) =>
      timer.isEdited() ? timer : current,
    ),

  /** Deletes the timer. Also succeeds if it is gone already. */
  deleteTimer: (thing: Thing, timer: DeviceTimer): Promise<Result> => deleteFromLists(thing, [timer]),
  /** Deletes several timers. `error` is 0 if at least one was deleted; `deletedTimers` lists them. */
  async deleteTimers(thing: Thing, timers: Timers): Promise<Changed & { deletedTimers: DeviceTimer[] }> {
    const result = await deleteFromLists(thing, timers)
    const deletedTimers = result.error ? without(timers, getTimers(thing)) : [...timers]
    return { ...result, error: deletedTimers.length ? 0 : result.error, deletedTimers }
  },
}
