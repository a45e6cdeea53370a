import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Result } from '../../../core/result'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import type { DeviceTimer } from '../../../things/timers/DeviceTimer'
import { OperationType } from '../../../things/timers/timerTypes'

/** The time between two commands, in ms. */
const pause = 500
const noAnswer: Result = { error: -1 }

/** Sends a request to the light and logs the result. */
async function send(thing: Thing, params: Params): Promise<Result> {
  const result = await RequestQueueOperator.request(thing, params)
  LogUtil.info('BleTimerManager ', thing.deviceid, ' ', Object.keys(params), ' ', result.error)
  return result
}

/**
 * The enabled and the disabled timers without this one. Read after the command was answered, because the light may have
 * reported others meanwhile.
 */
const getOthers = ({ timerData }: Thing, { mId }: DeviceTimer) => {
  const isOther = (timer: DeviceTimer) => timer.mId !== mId
  return [timerData.enableTimerList.filter(isOther), timerData.disableTimerList.filter(isOther)] as const
}

/** Sends a new or changed timer to the light, then updates the lists. */
async function saveTimer(thing: Thing, timer: DeviceTimer, isOn: boolean, type: OperationType): Promise<Result> {
  const result = await BleTimerManager.synchronizeEnableTimersToDevice(thing, timer)
  if (result.error !== 0) return result
  const [on, off] = getOthers(thing, timer)
  thing.timerData.syncEnableTimersAndDisableTimers(
    isOn ? [...on, timer] : on,
    isOn ? off : [...off, timer],
    type,
    timer,
  )
  return result
}

/** Changes the timers of lights that store all timers themselves, also disabled ones. Each change is a separate command. */
export const BleTimerManager = {
  /** True: timers in the cloud's record of the light are ignored, because the light stores them itself. */
  isNeedGetTimersForParams: (_thing: Thing): boolean => true,
  /** Waits: by default as long as the light needs between two commands. */
  sleep: async (milliseconds = pause): Promise<true> => {
    await CommonUtils.sleep(milliseconds)
    return true
  },
  synchronizeEnableTimersToDevice: (thing: Thing, timer: DeviceTimer): Promise<Result> =>
    send(thing, { timers: [timer.toJson()] }),
  synchronizeDeleteTimersToDevice: (thing: Thing, { mId }: DeviceTimer): Promise<Result> =>
    send(thing, { delTimer: mId }),

  addTimer: (thing: Thing, timer: DeviceTimer) => saveTimer(thing, timer, Boolean(timer.enabled), OperationType.Add),
  /** With `forceEnable` the timer is listed as enabled. */
  editTimer: (thing: Thing, timer: DeviceTimer, forceEnable = false) =>
    saveTimer(thing, timer, forceEnable || Boolean(timer.enabled), OperationType.Edit),
  toggleTimer: (thing: Thing, timer: DeviceTimer) =>
    saveTimer(thing, timer, Boolean(timer.enabled), OperationType.Toggle),

  /** Deletes a timer in the light and in the lists. Nothing is sent if another phone has deleted it. */
  async deleteTimer(thing: Thing, timer: DeviceTimer): Promise<Result> {
    const { enableTimerList, disableTimerList } = thing.timerData
    if (![...enableTimerList, ...disableTimerList].some(({ mId }) => mId === timer.mId)) return { error: 0 }
    const result = await BleTimerManager.synchronizeDeleteTimersToDevice(thing, timer)
    const [on, off] = getOthers(thing, timer)
    if (result.error === 0) thing.timerData.syncEnableTimersAndDisableTimers(on, off, OperationType.Delete, timer)
    return result
  },
  /** Deletes timers one after the other, because the light accepts only one command at a time. */
  async deleteTimers(thing: Thing, timers: readonly DeviceTimer[]): Promise<Result[]> {
    const results: Result[] = []
    for (const timer of timers) {
      try {
        results.push(await BleTimerManager.deleteTimer(thing, timer))
        await BleTimerManager.sleep()
      } catch (error) {
        LogUtil.warn('BleTimerManager ', thing.deviceid, ' ', nameFailure(error))
        results.push(noAnswer)
      }
    }
    return results
  },
  /** Empties the lists on this phone alone. No page uses it. */
  clearTimers: ({ timerData }: Thing): void => timerData.replace([], []),
}
