import type { Result } from '../../core/result'
import { isSame } from '../changes/mergeEdits'
import { getLockedChannels, type Thing } from '../model/Thing'
import { toCurrent } from '../model/useCurrentThing'
import { DeviceFunctionCreator } from '../templates/DeviceFunctionCreator'
import type { Params } from '../templates/template'
import type { DeviceTimer } from './DeviceTimer'
import type { TimerLists } from './TimerData'
import { change } from './timerSync'
import { CHECK_TIMER_QUANTITY_ERROR, OperationType, OVERTAKEN, type QXTimerType, type TimerList } from './timerTypes'

type Timers = readonly DeviceTimer[]
const { SUCCESS, ENABLE_LIMIT, TOTAL_LIMIT } = CHECK_TIMER_QUANTITY_ERROR
/** No place has done anything. */
const nothingDone: Result = { error: -999 }

/** What a share allows, each a bit of its `permit`. */
const rights = {
  [OperationType.Add]: 8,
  [OperationType.Edit]: 4,
  [OperationType.Delete]: 2,
  [OperationType.Toggle]: 1,
}

const has = (timers: Timers, { mId }: DeviceTimer) => timers.some((timer) => timer.mId === mId)
const without = (timers: Timers, gone: Timers) => timers.filter((timer) => !has(gone, timer))
/** The lists with the timer at the end of the one it belongs to. */
function place({ enabled, disabled }: TimerLists, timer: DeviceTimer): TimerLists {
  const [on, off] = [without(enabled, [timer]), without(disabled, [timer])]
  return timer.enabled ? { enabled: [...on, timer], disabled: off } : { enabled: on, disabled: [...off, timer] }
}
const findIn = ({ enabled, disabled }: TimerLists, { mId }: DeviceTimer) =>
  [...enabled, ...disabled].find((timer) => timer.mId === mId)
/** Whether the timer would give its channel a second cycle. Where there are two already, each can be changed. */
function hasCycle(now: TimerLists, timer: DeviceTimer): boolean {
  if (!timer.isDurationTimer()) return false
  const [outlet] = timer.getOutletIndexs()
  const isThere = (one?: DeviceTimer) => Boolean(one?.isDurationTimer() && one.getOutletIndexs()[0] === outlet)
  return !isThere(findIn(now, timer)) && [...now.enabled, ...now.disabled].some(isThere)
}
/**
 * Whether the timer was made for what the device no longer does: it would turn one half of a motor, or a channel that must
 * wait for another.
 */
function isForOtherWork(thing: Thing, timer: DeviceTimer): boolean {
  const { work, lockObject } = thing.protocol ?? {}
  if (!work) return false // its channels are always what they are
  if (timer.madeFor && work !== timer.madeFor) return true
  const { do: action, startDo, endDo }: Params = timer.toJson()
  const turnsChannels = [action, startDo, endDo].some((one) => one && ('switch' in one || 'switches' in one))
  const locked = getLockedChannels(thing)
  const isLocked = lockObject?.lock === 1 || timer.getOutletIndexs().some((outlet) => locked.includes(outlet))
  return turnsChannels && (work !== 'switches' || isLocked)
}
/** Changes the lists unless another phone has been quicker. */
async function changeUnless(
  thing: Thing,
  findReason: (now: TimerLists) => number | false,
  next: (now: TimerLists) => TimerLists | undefined,
): Promise<Result> {
  let reason: number | false = false
  const result = await change(thing, (now) => {
    reason = findReason(now)
    return reason ? undefined : next(now)
  })
  return result.error || !reason ? result : { error: reason }
}
/** Puts what was changed in the copy into the timer as it is now; nothing is written where that says the same. */
const update = (thing: Thing, timer: DeviceTimer, isOn?: number): Promise<Result> =>
  changeUnless(
    thing,
    (now) => {
      if (!findIn(now, timer)) return OVERTAKEN.GONE
      if (isOn !== 0 && isForOtherWork(thing, timer)) return OVERTAKEN.OTHER_WORK
      return hasCycle(now, timer) && OVERTAKEN.HAS_CYCLE
    },
    (now) => {
      const current = findIn(now, timer)!
      const next = timer.mergeInto(current, thing)
      next.enabled = isOn ?? current.enabled
      return isSame(next.toJson(), current.toJson()) ? undefined : place(now, next)
    },
  )

const getAll = ({ timerData }: Thing, includeDisabled = true): DeviceTimer[] => [
  ...timerData.enableTimerList,
  ...(includeDisabled ? timerData.disableTimerList : []),
]
const getList = (list: TimerList) => (thing: Thing, includeDisabled?: boolean) =>
  getAll(thing, includeDisabled).filter((timer) => timer.list === list)

const remove = (thing: Thing, timers: Timers) =>
  change(thing, (now) => {
    if (!timers.some((timer) => findIn(now, timer))) return undefined
    return { enabled: without(now.enabled, timers), disabled: without(now.disabled, timers) }
  })

/** Where the timers of most devices are changed. Every write ends with a result, and only success changes the lists. */
export const TimerManager = {
  getTimersListWithTimerType: (thing: Thing, kind: QXTimerType, includeDisabled?: boolean) =>
    getAll(thing, includeDisabled).filter((timer) => timer.tessaly_timer_type === kind),
  getTimingTimers: getList('clock'),
  getDelayTimers: getList('countdown'),
  getDurationTimers: getList('cycle'),

  /** The owner may give or take the right while a page is open: what the device's newest record says counts. */
  checkTimerPermission(thing: Thing, type: OperationType): boolean {
    const { authority, permit }: Params = toCurrent(thing).sharedBy ?? {}
    if (typeof authority?.updateTimers === 'boolean') return authority.updateTimers
    return permit === undefined || permit === null || (Number(permit) & rights[type]) > 0
  },
  /** Timers that this version can't read take their place on the device too. */
  checkTimerEnableQuantityLimit(thing: Thing): number {
    const { enableTimerList, unread } = thing.timerData
    const count = enableTimerList.length + unread.enabled.length
    return count + 1 > DeviceFunctionCreator.getTimerNumberLimit(thing).enable ? ENABLE_LIMIT : SUCCESS
  },
  checkTimerTotaleQuantityLimit(thing: Thing): number {
    const { enableTimerList, disableTimerList, unread } = thing.timerData
    const lists = [enableTimerList, disableTimerList, unread.enabled, unread.disabled]
    const count = lists.reduce((sum, { length }) => sum + length, 0)
    return count + 1 > DeviceFunctionCreator.getTimerNumberLimit(thing).total ? TOTAL_LIMIT : SUCCESS
  },

  addTimer: (thing: Thing, timer: DeviceTimer): Promise<Result> =>
    changeUnless(
      thing,
      (now) => (isForOtherWork(thing, timer) ? OVERTAKEN.OTHER_WORK : hasCycle(now, timer) && OVERTAKEN.HAS_CYCLE),
      (now) => place(now, timer),
    ),
  /** The timer is a copy with its new `enabled`; it may have been edited, too. */
  toggleTimer: (thing: Thing, timer: DeviceTimer): Promise<Result> => update(thing, timer, timer.enabled),
  /** Whether it runs another phone may have changed meanwhile: only `forceEnable` decides that here, for one that is armed again. */
  editTimer: (thing: Thing, timer: DeviceTimer, forceEnable = false): Promise<Result> =>
    update(thing, timer, forceEnable ? timer.enabled : undefined),

  /** One that is gone already counts as deleted. */
  async deleteTimer(thing: Thing, timer: DeviceTimer): Promise<Result> {
    const { error, device, tag } = await remove(thing, [timer])
    return device ?? tag ?? { error }
  },
  /** Its `error` is 0 as soon as one place has done its part: `deletedTimers` tells what is really gone. */
  async deleteTimers(thing: Thing, timers: Timers): Promise<Result & { deletedTimers: DeviceTimer[] }> {
    const { error, device, tag } = await remove(thing, timers)
    if (!device && !tag) return { error, deletedTimers: error ? [] : [...timers] }
    const { enableTimerList, disableTimerList } = thing.timerData
    const deletedTimers = without(timers, [...enableTimerList, ...disableTimerList])
    return { ...(tag?.error === 0 ? tag : (device ?? nothingDone)), deletedTimers }
  },
}
