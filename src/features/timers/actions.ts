import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { I18n, type TextKey } from '../../core/texts/I18n'
import type { Thing } from '../../things/model/Thing'
import type { DeviceTimer } from '../../things/timers/DeviceTimer'
import { tellTimerFailure } from '../../things/timers/timerErrors'
import { TimerManager } from '../../things/timers/TimerManager'
import { OperationType } from '../../things/timers/timerTypes'
import { askToDelete } from '../../ui/dialogs/askToDelete'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { toast } from '../../ui/toasts/ToastUtil'

/** Writes the timers of a device: `TimerManager`, or the manager of its device type. */
export interface Manager {
  addTimer(thing: Thing, timer: DeviceTimer): Promise<Result>
  editTimer(thing: Thing, timer: DeviceTimer, forceEnable?: boolean): Promise<Result>
  toggleTimer(thing: Thing, timer: DeviceTimer): Promise<Result>
  deleteTimer(thing: Thing, timer: DeviceTimer): Promise<Result>
  /** Returns one result for each timer, or one for all with the list of deleted ones. */
  deleteTimers(
    thing: Thing,
    timers: readonly DeviceTimer[],
  ): Promise<Result[] | (Result & { deletedTimers: unknown[]; device?: Result })>
}
/** The manager of the device's type, or `TimerManager`. */
export const getManager = ({ template }: Thing): Manager =>
  (template.timerTemplate?.customTimerManager?.() as unknown as Manager | undefined) ?? TimerManager

const failed: Result = { error: -1 }
/**
 * Changes timers under the loading overlay, and shows how it ended. If it takes long, the user may go on meanwhile.
 * True if it has worked and the user has waited.
 */
export async function changeUnderOverlay(thing: Thing, work: () => Promise<Result | Result[]>): Promise<boolean> {
  const { userId } = currentUserStore
  const writing = work().catch((error: unknown) => {
    LogUtil.error('timers ', thing.deviceid, ' ', nameFailure(error))
    return failed
  })
  const isAwaited = await LoadingUtil.during(writing)
  const outcome = await writing
  if (currentUserStore.userId !== userId) return false
  const failure = [outcome].flat().find(({ error }) => error !== 0)
  if (failure) tellTimerFailure(thing, failure)
  else toast(isAwaited ? 'SUCCED' : 'CHANGE_ARRIVED')
  return isAwaited && !failure
}

/** Shows the reason in a toast. */
const refuse = (text: TextKey): false => {
  toast(text)
  return false
}
/** Whether one more timer may be enabled; otherwise a toast says why. */
export const canEnable = (thing: Thing): boolean =>
  TimerManager.checkTimerEnableQuantityLimit(thing) === 0 || refuse('Timer_CANNOT_MOVE_THAN')
/** Whether the device may get one more timer; otherwise a toast says why. */
export const canAdd = (thing: Thing): boolean =>
  TimerManager.checkTimerTotaleQuantityLimit(thing) === 0 || refuse('DISABLE_Timer_CANNOT_MOVE_THAN')

/** Whether timers may switch any channel; otherwise a toast says why. They don't switch channels that exclude each other. */
export const hasFreeOutlet = ({ timerData }: Thing): boolean =>
  timerData.getFreeOutlets().length > 0 || refuse('LOCK_TIMERS_DESC')

/** Whether the user may add, edit, switch or delete the device's timers, as `type` says. */
export const mayChangeTimers = (thing: Thing, type: OperationType): boolean =>
  TimerManager.checkTimerPermission(thing, type)

/** Whether the timer still exists, on or off. */
export const isListed = ({ timerData }: Thing, { mId }: DeviceTimer): boolean =>
  [...timerData.enableTimerList, ...timerData.disableTimerList].some((timer) => timer.mId === mId)

/** Switches a timer on or off. A countdown starts anew, and a moment that has passed gets a new date. */
export async function toggle(thing: Thing, timer: DeviceTimer, manager: Manager = TimerManager): Promise<boolean> {
  if (!mayChangeTimers(thing, OperationType.Toggle)) return false
  const copy = timer.cloneTimer(thing)
  if (!copy.enabled && !canEnable(thing)) return false
  return changeUnderOverlay(thing, () => {
    if (!copy.enabled) copy.updateUpdateExpirationTime()
    copy.enabled = copy.enabled ? 0 : 1
    return manager.toggleTimer(thing, copy)
  })
}

/** Asks the user whether to delete timers. `desc` says which one, or how many. */
export const askToDeleteTimers = (title: TextKey, desc: string): Promise<boolean> =>
  askToDelete({ title: I18n.t(title), desc })
