import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { sendRequest, WsJudge } from '../../connectivity/operator/cloudRoad'
import { WsUpdateRequest } from '../../connectivity/socket/requests'
import { WsErrors } from '../../connectivity/socket/wsErrors'
import { ERROR_CODE_APP_MAP } from '../../core/errors/codes'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n } from '../../core/texts/I18n'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import type { Thing } from '../model/Thing'
import { uploadDiasbleTimersToServer } from './deviceTags'
import type { DeviceTimer } from './DeviceTimer'
import { heldTimers } from './heldTimers'
import type { TimerLists } from './TimerData'
import { NETWORK_DISABLE } from './timerErrors'
import type { TimerRecord } from './timerTypes'

// Enabled timers live on the device, disabled ones in a tag that the cloud keeps for it. Both are written whole.

type Timers = readonly DeviceTimer[]
const firstWait = 5_000
const longestWait = 5 * 60_000

const toRecords = (timers: Timers, unread: readonly TimerRecord[]): TimerRecord[] => [
  ...timers.map((timer) => timer.toJson()),
  ...unread,
]

export const isUnanswered = ({ error }: Result): boolean => error === WsErrors.ERROR_TIMOUT.error

export async function sendEnabled(thing: Thing, timers: Timers): Promise<Result> {
  if (!netWorkStore.network.isNetConnected) return NETWORK_DISABLE
  const records = toRecords(timers, thing.timerData.unread.enabled)
  const params = { ...thing.template.timerTemplate?.extraParams, timers: records }
  const request = new WsUpdateRequest(thing, params, currentUserStore.apikey)
  const reply = await thing.timerData.writing(sendRequest(request, thing.deviceid))
  if (isUnanswered(reply)) readLater(thing)
  return { ...reply, error: reply.error ?? 0 }
}

export async function sendDisabled(thing: Thing, timers: Timers): Promise<Result> {
  if (!netWorkStore.network.isNetConnected) return NETWORK_DISABLE
  const records = toRecords(timers, thing.timerData.unread.disabled)
  const reply = await thing.timerData.writing(uploadDiasbleTimersToServer(thing, 'disable_timers', records))
  if (reply.error === 0) heldTimers.release(thing.deviceid, ({ mId }) => timers.some((timer) => timer.mId === mId))
  return reply
}

/** Takes the device's own record from the cloud. */
export async function readRecord(thing: Thing): Promise<void> {
  const { thingList } = await ThingHttp.getSingleThing({ thingList: [{ itemType: 1, id: thing.deviceid }] })
  const record = thingList[0]?.itemData
  if (!record) throw { error: 405 }
  thing.timerData.read(thing, record['params']?.timers ?? [], record['tags']?.disable_timers ?? [])
  thing.timerData.isConfirmed = true
}

/** True when nothing is left that only this phone knows. */
async function settle(thing: Thing): Promise<boolean> {
  const { timerData, deviceid } = thing
  await readRecord(thing)
  const isLost = heldTimers.get(deviceid).some(({ mId }) => timerData.disableTimerList.some((one) => one.mId === mId))
  if (isLost && (await sendDisabled(thing, timerData.disableTimerList)).error !== 0) return false
  if (heldTimers.get(deviceid).length && heldTimers.isRecent(deviceid)) return false
  heldTimers.release(deviceid)
  return true
}

const planned = new Map<string, ReturnType<typeof setTimeout>>()
const queued = new Set<string>()

/** Reads the record when its turn comes, and goes on until that has worked. */
export async function readAgain(thing: Thing, wait = firstWait): Promise<void> {
  const { deviceid, timerData } = thing
  if (queued.has(deviceid)) return
  queued.add(deviceid)
  const isDone = await timerData
    .inTurn(async () => {
      queued.delete(deviceid)
      return !timerData.isCurrent() || settle(thing)
    })
    .catch((error: Partial<Result>) => {
      LogUtil.warn('TimerManager ', deviceid, ' not read ', error?.error)
      return false
    })
  if (!isDone) readLater(thing, wait)
}
export function readLater(thing: Thing, wait = firstWait): void {
  clearTimeout(planned.get(thing.deviceid))
  const read = () => void readAgain(thing, Math.min(2 * wait, longestWait))
  planned.set(thing.deviceid, setTimeout(read, wait))
}

/** Runs a change when its turn comes, on lists that are the device's own. Never fails: every end is a result. */
export function change<T extends Result>(thing: Thing, work: () => Promise<T>): Promise<T | Result> {
  const { timerData, deviceid } = thing
  const begin = async () => {
    if (!netWorkStore.network.isNetConnected) return NETWORK_DISABLE
    if (!timerData.isConfirmed) await readRecord(thing)
    return work()
  }
  return timerData.inTurn(begin).catch((error: Partial<Result>) => {
    LogUtil.error('TimerManager ', deviceid, ' not changed ', error?.error)
    return { error: error?.error || ERROR_CODE_APP_MAP.ERROR_CODE_APP_NET_WORK_FAIL }
  })
}

/** Shows the new lists at once, and the old ones again when they can't be written. */
export async function rewrite(thing: Thing, next: (now: TimerLists) => TimerLists): Promise<void> {
  const { timerData, deviceid } = thing
  const result = await change(thing, async () => {
    const old = { enabled: timerData.enableTimerList, disabled: timerData.disableTimerList }
    const held = heldTimers.get(deviceid)
    const { enabled, disabled } = next(old)
    timerData.replace(enabled, disabled)
    const tag = await sendDisabled(thing, disabled)
    const device = await sendEnabled(thing, enabled)
    if (tag.error) heldTimers.hold(deviceid, held)
    timerData.replace(device.error ? old.enabled : enabled, tag.error ? old.disabled : disabled)
    return device.error ? device : tag
  })
  if (result.error) ToastUtil.showToast(I18n.t('OPERATE_FAIL'))
}

/**
 * After a fresh load: devices lose the timers that have run out there. The tag is written first, so that no timer is in
 * neither place for a moment.
 */
export function tidyTimers(things: readonly Thing[]): void {
  for (const thing of things) {
    const { timerData } = thing
    timerData.isConfirmed = true
    if (timerData.isUntidy && WsJudge(thing)) void timerData.inTurn(() => tidy(thing))
  }
}
async function tidy(thing: Thing): Promise<void> {
  const { timerData } = thing
  if (!timerData.isUntidy) return
  timerData.isUntidy = false
  const { error } = await sendDisabled(thing, timerData.disableTimerList)
  if (!error) await sendEnabled(thing, timerData.enableTimerList)
}
