import type { Result } from '../../core/result'
import type { Thing } from '../model/Thing'
import { DeviceFunctionCreator } from '../templates/DeviceFunctionCreator'
import type { Params } from '../templates/template'
import type { DeviceTimer } from './DeviceTimer'
import { heldTimers } from './heldTimers'
import type { TimerLists } from './TimerData'
import { change, isUnanswered, readLater, sendDisabled, sendEnabled } from './timerSync'
import { CHECK_TIMER_QUANTITY_ERROR, OperationType, QXTimerType } from './timerTypes'

type Timers = readonly DeviceTimer[]
const { SUCCESS, ENABLE_LIMIT, TOTAL_LIMIT } = CHECK_TIMER_QUANTITY_ERROR
const { Once, Repeat, Delay, Duration } = QXTimerType
const nothingToDelete: Result = { error: -999 }

/** What a share allows, each a bit of its `permit`. */
const rights = {
  [OperationType.Add]: 8,
  [OperationType.Edit]: 4,
  [OperationType.Delete]: 2,
  [OperationType.Toggle]: 1,
}

const has = (timers: Timers, { mId }: DeviceTimer) => timers.some((timer) => timer.mId === mId)
const without = (timers: Timers, gone: Timers) => timers.filter((timer) => !has(gone, timer))
const getLists = ({ timerData }: Thing): TimerLists => ({
  enabled: timerData.enableTimerList,
  disabled: timerData.disableTimerList,
})
/** The lists with the timer at the end of the one it belongs to. */
function place(thing: Thing, timer: DeviceTimer): TimerLists {
  const { enabled, disabled } = getLists(thing)
  const [on, off] = [without(enabled, [timer]), without(disabled, [timer])]
  return timer.enabled ? { enabled: [...on, timer], disabled: off } : { enabled: on, disabled: [...off, timer] }
}

const find = (thing: Thing, kinds: readonly string[], includeDisabled = true): DeviceTimer[] => {
  const { enabled, disabled } = getLists(thing)
  return [...enabled, ...(includeDisabled ? disabled : [])].filter((timer) => kinds.includes(timer.tessaly_timer_type))
}

/** Writes the one list that the timer stands in. */
const writeOne = (thing: Thing, timer: DeviceTimer, type: OperationType): Promise<Result> =>
  change(thing, async () => {
    const { enabled, disabled } = place(thing, timer)
    const result = await (timer.enabled ? sendEnabled(thing, enabled) : sendDisabled(thing, disabled))
    if (!result.error) thing.timerData.syncEnableTimersAndDisableTimers(enabled, disabled, type, timer)
    return result
  })

/** Moves the timer from one list to the other. What the device has given up is held until the cloud has it. */
const writeBoth = (thing: Thing, timer: DeviceTimer, type: OperationType): Promise<Result> =>
  change(thing, async () => {
    const { timerData, deviceid } = thing
    const { enabled, disabled } = place(thing, timer)
    if (!timer.enabled) heldTimers.hold(deviceid, [timer.toJson()])
    const device = await sendEnabled(thing, enabled)
    if (device.error) {
      if (!isUnanswered(device)) heldTimers.release(deviceid, ({ mId }) => mId === timer.mId)
      return device
    }
    const tag = await sendDisabled(thing, disabled)
    if (tag.error) readLater(thing)
    timerData.syncEnableTimersAndDisableTimers(enabled, disabled, type, timer)
    return tag
  })

interface Removal extends Result {
  /** Answers of the two places; none where there was nothing to delete. */
  device?: Result
  tag?: Result
  deletedTimers?: DeviceTimer[]
}
const remove = (thing: Thing, timers: Timers): Promise<Removal> =>
  change<Removal>(thing, async () => {
    const { enabled, disabled } = getLists(thing)
    const on = enabled.filter((timer) => has(timers, timer))
    const off = disabled.filter((timer) => has(timers, timer))
    const [device, tag] = await Promise.all([
      on.length ? sendEnabled(thing, without(enabled, on)) : undefined,
      off.length ? sendDisabled(thing, without(disabled, off)) : undefined,
    ])
    const deletedTimers = [...(device?.error === 0 ? on : []), ...(tag?.error === 0 ? off : [])]
    if (deletedTimers.length) {
      const rest = [without(enabled, deletedTimers), without(disabled, deletedTimers)] as const
      thing.timerData.syncEnableTimersAndDisableTimersForDelete(...rest, deletedTimers)
    }
    return { error: 0, device, tag, deletedTimers }
  })

/** Where the timers of most devices are changed. Every write ends with a result, and only success changes the lists. */
export const TimerManager = {
  getTimersListWithTimerType: (thing: Thing, kind: QXTimerType, includeDisabled?: boolean) =>
    find(thing, [kind], includeDisabled),
  getTimingTimers: (thing: Thing, includeDisabled?: boolean) => find(thing, [Once, Repeat], includeDisabled),
  getDelayTimers: (thing: Thing, includeDisabled?: boolean) => find(thing, [Delay], includeDisabled),
  getDurationTimers: (thing: Thing, includeDisabled?: boolean) => find(thing, [Duration], includeDisabled),

  checkTimerPermission({ sharedBy }: Thing, type: OperationType): boolean {
    const { authority, permit }: Params = sharedBy ?? {}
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

  addTimer: (thing: Thing, timer: DeviceTimer): Promise<Result> => writeOne(thing, timer, OperationType.Add),
  /** The timer is a copy with its new `enabled`. */
  toggleTimer: (thing: Thing, timer: DeviceTimer): Promise<Result> => writeBoth(thing, timer, OperationType.Toggle),
  /** `forceEnable` for a timer that had run out and has been armed again. Others may have moved it meanwhile too. */
  editTimer(thing: Thing, timer: DeviceTimer, forceEnable = false): Promise<Result> {
    const { enabled, disabled } = getLists(thing)
    const hasMoved = has(timer.enabled ? disabled : enabled, timer)
    return (forceEnable || hasMoved ? writeBoth : writeOne)(thing, timer, OperationType.Edit)
  },

  /** One that is gone already counts as deleted. */
  async deleteTimer(thing: Thing, timer: DeviceTimer): Promise<Result> {
    const { error, device, tag } = await remove(thing, [timer])
    return device ?? tag ?? { error }
  },
  /** Its `error` is 0 as soon as one place has done its part: `deletedTimers` tells what is really gone. */
  async deleteTimers(thing: Thing, timers: Timers): Promise<Result & { deletedTimers: DeviceTimer[] }> {
    const { error, device, tag, deletedTimers = [] } = await remove(thing, timers)
    const result = error ? { error } : tag?.error === 0 ? tag : (device ?? nothingToDelete)
    return { ...result, deletedTimers }
  },

  synchronizeEnableTimers: (thing: Thing, timers: Timers): Promise<Result> =>
    change(thing, () => sendEnabled(thing, timers)),
  synchronizeDiableTimers: (thing: Thing, timers: Timers): Promise<Result> =>
    change(thing, () => sendDisabled(thing, timers)),
}
