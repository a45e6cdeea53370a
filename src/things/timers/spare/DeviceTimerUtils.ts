import type { Result } from '../../../core/result'
import type { Thing } from '../../model/Thing'
import type { DeviceTimer } from '../DeviceTimer'
import { TimerManager } from '../TimerManager'
import { changeTimers } from '../timerSync'
import { withoutChannels } from '../timerLists'
import { OperationType, QXTimerType, type TimerRecord } from '../timerTypes'

const permissions = {
  add: OperationType.Add,
  edit: OperationType.Edit,
  delete: OperationType.Delete,
  toggle: OperationType.Toggle,
}

const { Once, Repeat, Delay, Duration } = QXTimerType
const order: readonly string[] = [Delay, Once, Repeat, Duration]
const rank = (timer: DeviceTimer) => order.indexOf(timer.tessaly_timer_type)
const sort = (timers: readonly DeviceTimer[]) => [...timers].sort((a, b) => rank(a) - rank(b))
const without = (timers: readonly DeviceTimer[], { mId }: DeviceTimer) => timers.filter((one) => one.mId !== mId)

/** Changes the device's list. The timer leaves the disabled ones, if it was there. */
const write = (thing: Thing, timer: DeviceTimer, list: (now: DeviceTimer[]) => DeviceTimer[]): Promise<Result> =>
  changeTimers(thing, ({ enabled, disabled }) => ({ enabled: list(sort(enabled)), disabled: without(disabled, timer) }))

/** The older way to change a device's timers. It sends them sorted by kind: countdowns first. */
export const DeviceTimerUtils = {
  /** Whether the user may change the device's timers in this way: guests may be allowed less. Tells the user if not. */
  checkTimerPerm: (thing: Thing, permission: keyof typeof permissions): boolean =>
    TimerManager.checkTimerPermission(thing, permissions[permission]),

  addTimer: (thing: Thing, timer: DeviceTimer): Promise<Result> =>
    write(thing, timer, (now) => [...without(now, timer), timer]),

  /** Fails with the error's number. An edited countdown that was off goes back to the device. */
  async updateDeviceEntityTimers(thing: Thing, timer: DeviceTimer, isEdit: boolean): Promise<Result> {
    const isNew = !isEdit || (timer.isDelayTimer() && !timer.enabled)
    const result = await write(thing, timer, (now) =>
      isNew ? [timer, ...without(now, timer)] : now.map((one) => (one.mId === timer.mId ? timer : one)),
    )
    if (result.error) throw result.error
    return result
  },
  deleteDeviceEntityTimers: (thing: Thing, timer: DeviceTimer): Promise<Result> =>
    TimerManager.deleteTimer(thing, timer),

  /** Puts a timer at the head of the disabled ones. */
  addDisableTimer: (thing: Thing, timer: DeviceTimer): Promise<Result> =>
    changeTimers(thing, ({ enabled, disabled }) => ({ enabled, disabled: [timer, ...without(disabled, timer)] })),
  /** Replaces a disabled timer. */
  updateDisableTimers: (thing: Thing, timer: DeviceTimer): Promise<Result> =>
    changeTimers(thing, ({ enabled, disabled }) => ({ enabled, disabled: [...without(disabled, timer), timer] })),
}

/** Replaces the whole list of enabled timers. */
export const synchronizeEnableTimers = (thing: Thing, timers: readonly DeviceTimer[]): Promise<Result> =>
  changeTimers(thing, ({ disabled }) => ({ enabled: [...timers], disabled }))
/** Replaces the whole list of disabled timers. */
export const synchronizeDiableTimers = (thing: Thing, timers: readonly DeviceTimer[]): Promise<Result> =>
  changeTimers(thing, ({ enabled }) => ({ enabled, disabled: [...timers] }))

/** The timers that stay on the device when these channels are locked. */
export const getRestTimerAfterLock = ({ timerData }: Thing, channels: readonly number[]): TimerRecord[] => [
  ...withoutChannels(timerData.enableTimerList, channels).map((timer) => timer.toJson()),
  ...timerData.unread.enabled,
]
