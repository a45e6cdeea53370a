import { sendRequest } from '../../connectivity/operator/cloudRoad'
import { WsUpdateRequest } from '../../connectivity/socket/requests'
import { WsErrors } from '../../connectivity/socket/wsErrors'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { isSame as isEqual } from '../changes/mergeEdits'
import type { Thing } from '../model/Thing'
import { DeviceFunctionCreator } from '../templates/DeviceFunctionCreator'
import type { Params } from '../templates/template'
import { uploadDiasbleTimersToServer } from './deviceTags'
import type { DeviceTimer } from './DeviceTimer'
import { type Found, heldTimers } from './heldTimers'
import type { TimerData, TimerLists } from './TimerData'
import type { TimerRecord } from './timerTypes'

// Enabled timers live on the device, disabled ones in a tag that the cloud keeps for it. Both are written whole.

type Timers = readonly DeviceTimer[]

const toRecords = (timers: Timers): TimerRecord[] => timers.map((timer) => timer.toJson())
/** Other clients may have left entries that are no records. */
const has = <T extends { mId: string }>(list: readonly T[], entry: { mId: string }) =>
  list.some((one) => one === entry || (one?.mId !== undefined && one.mId === entry?.mId))
const isSame = (a: Timers, b: Timers) => a.length === b.length && a.every((timer, index) => timer === b[index])

const senders = {
  device(thing: Thing, timers: readonly TimerRecord[], more?: Params): Promise<Result> {
    const params = { ...thing.template.timerTemplate?.extraParams, ...more, timers }
    return sendRequest(new WsUpdateRequest(thing, params, currentUserStore.apikey), thing.deviceid)
  },
  tag: (thing: Thing, timers: readonly TimerRecord[]): Promise<Result> =>
    uploadDiasbleTimersToServer(thing, 'disable_timers', timers),
}
/** Those that stay on the device although they are shown as off, as long as it has room. */
function findStaying(thing: Thing, { enabled, disabled }: TimerLists): Timers {
  const { timerData } = thing
  const room =
    DeviceFunctionCreator.getTimerNumberLimit(thing).enable - enabled.length - timerData.unread.enabled.length
  const isStaying = (timer: DeviceTimer) => timerData.disableTimerList.includes(timer) && timerData.isJustOver(timer)
  return disabled.filter(isStaying).slice(0, Math.max(0, room))
}
/** What is shown as off may still stand on the device, as it has just run out: who deletes or changes it means that, too. */
const leavesDevice = ({ found, disableTimerList }: TimerData, disabled: Timers): boolean =>
  disableTimerList.some((timer) => !disabled.includes(timer) && has(found.device, timer))

/** What has to be written: where the change touches something, or something else has to be put right. */
function getLists(thing: Thing, { enabled, disabled }: TimerLists, isAsked: boolean): Partial<Found> {
  const { timerData } = thing
  const { found, misplaced, unread, enableTimerList, disableTimerList } = timerData
  const staying = findStaying(thing, { enabled, disabled })
  // What this version can't read goes back as it was, and so does what another phone may be changing at this moment.
  const untouched = enabled.filter((timer) => enableTimerList.includes(timer) && timerData.isNewDouble(timer.mId))
  const device = [...toRecords(enabled), ...unread.enabled, ...found.device.filter((record) => has(staying, record))]
  const off = disabled.filter((timer) => !staying.includes(timer))
  const tag = [...toRecords(off), ...unread.disabled, ...found.tag.filter((record) => has(untouched, record))]
  const isWrong = (place: keyof Found) =>
    misplaced.some((wish) => wish.place === place || has(found[place], wish.record))
  const isDevice =
    isAsked || !isSame(enableTimerList, enabled) || isWrong('device') || leavesDevice(timerData, disabled)
  // What has run out leaves the device with this write, so the tag must have it. Second copies alone are no reason to write.
  const isTidy =
    tag.every((record) => has(found.tag, record)) && found.tag.every((record) => has([...tag, ...device], record))
  const isTag = !isSame(disableTimerList, disabled) || isWrong('tag') || (isDevice && !isTidy)
  // A list that says nothing new would only undo what another phone writes meanwhile.
  const isNews =
    tag.length !== found.tag.length || !tag.every((record) => found.tag.some((one) => isEqual(one, record)))
  return { ...(isDevice && { device }), ...(isTag && isNews && { tag }) }
}

export interface Written extends Result {
  /** Answers of the two places; none where there was nothing to write. */
  device?: Result
  tag?: Result
}

/** Timers that move get to the tag only when the device has done its part; other changes are written side by side. */
async function send(
  thing: Thing,
  lists: Partial<Found>,
  isMove: boolean,
  more?: Params,
): Promise<Omit<Written, 'error'>> {
  const { timerData } = thing
  const write = async (place: keyof Found): Promise<Result | undefined> => {
    const records = lists[place]
    if (!records) return undefined
    const reply = await timerData.writing(senders[place](thing, records, more))
    if (!reply.error) timerData.found = { ...timerData.found, [place]: records }
    return { ...reply, error: reply.error ?? 0 }
  }
  if (!isMove) {
    const [device, tag] = await Promise.all([write('device'), write('tag')])
    return { device, tag }
  }
  const device = await write('device')
  return device?.error ? { device } : { device, tag: await write('tag') }
}

/** Brings the lists to where they belong, and shows what has got there. */
export async function writeTimers(thing: Thing, next: TimerLists, more?: Params): Promise<Written> {
  const { timerData, deviceid } = thing
  const { enableTimerList, disableTimerList, found } = timerData
  const lists = getLists(thing, next, Boolean(more))
  const isLeaving = (record: TimerRecord) => record?.mId && has(found.device, record) && !has(lists.device!, record)
  const leaving = lists.device && lists.tag ? lists.tag.filter(isLeaving) : []
  /** Those that an earlier try has left between the two places. */
  const late = heldTimers.findMoving(deviceid)
  const isMove = leaving.length > 0 || next.enabled.some((timer) => has(disableTimerList, timer))
  const needsDevice = isMove || leavesDevice(timerData, next.disabled)

  heldTimers.hold(deviceid, leaving, 'moving', found.tag)
  const { device, tag } = await send(thing, lists, isMove, more)
  if (device?.error && device.error !== WsErrors.ERROR_TIMOUT.error) heldTimers.release(deviceid, leaving)

  // What the device has given up is held until the tag has it.
  const isTagDone = !(needsDevice && device?.error) && (isMove || !tag?.error)
  const enabled = device?.error ? enableTimerList : next.enabled
  const disabled = isTagDone ? next.disabled : disableTimerList
  const old = [...enableTimerList, ...disableTimerList]
  const isSet = (timer: DeviceTimer) => !old.includes(timer) || has([...leaving, ...late], timer)
  const isGone = (timer: DeviceTimer) => !has(enabled, timer) && !has(disabled, timer)
  if (device?.error === 0) heldTimers.hold(deviceid, toRecords(enabled.filter(isSet)), 'device')
  if (!tag?.error) heldTimers.hold(deviceid, toRecords(disabled.filter(isSet)), 'tag')
  heldTimers.hold(deviceid, toRecords(old.filter(isGone)), 'nowhere')
  timerData.replace(enabled, disabled)

  const isTagMeant = !isSame(disableTimerList, next.disabled) // else it has only been tidied
  return { error: device?.error || (isTagMeant && tag?.error) || 0, device, tag }
}
