import { runInAction } from 'mobx'
import { sendRequest } from '../../connectivity/operator/cloudTransport'
import { WsUpdateRequest } from '../../connectivity/socket/requests'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { isSame } from '../changes/mergeEdits'
import type { Thing } from '../model/Thing'
import { toCurrent } from '../model/useCurrentThing'
import { recentReports } from '../protocol/recentReports'
import type { Params } from '../templates/template'
import { uploadDiasbleTimersToServer } from './deviceTags'
import type { DeviceTimer } from './DeviceTimer'
import type { TimerRecords } from './TimerData'
import type { TimerLists } from './timerLists'
import type { TimerRecord } from './timerTypes'

// Enabled timers live on the device, disabled ones in a tag that the cloud keeps for it. Both are written whole.

type Timers = readonly DeviceTimer[]
type Records = readonly TimerRecord[]

const senders = {
  tag: (thing: Thing, timers: Records): Promise<Result> => uploadDiasbleTimersToServer(thing, 'disable_timers', timers),
  device(thing: Thing, timers: Records, more?: Params): Promise<Result> {
    const params = { ...thing.template.timerTemplate?.extraParams, ...more, timers }
    return sendRequest(new WsUpdateRequest(thing, params, currentUserStore.apikey), thing.deviceid)
  },
}

/** Notes what was written, as the home's list may be loading, with older timers. */
const noteWritten = {
  tag: (thing: Thing, timers: Records): void => thing.updateTags({ disable_timers: timers }),
  device(thing: Thing, timers: Records): void {
    recentReports.note(thing.deviceid, { timers })
    runInAction(() => (toCurrent(thing).params['timers'] = timers)) // a report that differs from them reloads the home
  },
}

/** Whether the timer of this record is among `timers`. Instead of a record, other clients may have left null. */
const isIn = (timers: Timers, record: TimerRecord | null) => timers.some(({ mId }) => mId === record?.mId)
const hasSameTimers = (a: Timers, b: Timers) => a.length === b.length && a.every((timer) => b.includes(timer))
const hasSameRecords = (a: Records, b: Records) =>
  a.length === b.length && a.every((record) => b.some((one) => isSame(one, record)))

/**
 * The records for the tag. It keeps its copy of a timer that is switched on, so that the timer is always in one of the places.
 */
function getTag({ found, unread }: Thing['timerData'], { enabled, disabled }: TimerLists): Records {
  const isCopy = (record: TimerRecord) => isIn(enabled, record) && !isIn(disabled, record)
  const others = found.tag.filter((record) => unread.disabled.includes(record) || isCopy(record))
  return [...disabled.map((timer) => timer.toJson()), ...others]
}
/** Whether the change is about a timer on the device. One that has run out is still there, though it is shown as off. */
function concernsDevice({ timerData }: Thing, { enabled, disabled }: TimerLists): boolean {
  const { found, enableTimerList, disableTimerList } = timerData
  const runOut = disableTimerList.filter((timer) => found.device.some((record) => record?.mId === timer.mId))
  return !hasSameTimers(enableTimerList, enabled) || runOut.some((timer) => !disabled.includes(timer))
}

/** The result of writing the timers to the device and the tag. */
export interface Written extends Result {
  /** The answers of tag and device; undefined where there was nothing to write. */
  tag?: Result
  device?: Result
}

/**
 * Writes the lists, first to the tag, then to the device, so that a timer that leaves the device is already in the tag. If the
 * first fails, the second isn't written. The phone then shows what is stored in both places.
 */
export async function writeTimers(thing: Thing, next: TimerLists, more?: Params): Promise<Written> {
  const { timerData } = thing
  const lists: TimerRecords = {
    tag: getTag(timerData, next),
    device: [...next.enabled.map((timer) => timer.toJson()), ...timerData.unread.enabled],
  }
  const isNeeded = {
    tag: !hasSameRecords(lists.tag, timerData.found.tag),
    device: Boolean(more) || concernsDevice(thing, next),
  }
  const written: Written = { error: 0 }
  for (const place of ['tag', 'device'] as const) {
    if (written.error || !isNeeded[place]) continue
    const reply = await senders[place](thing, lists[place], more)
    written.error = reply.error ?? 0
    written[place] = { ...reply, error: written.error }
    if (written.error) continue
    timerData.found = { ...timerData.found, [place]: lists[place] }
    noteWritten[place](thing, lists[place])
  }
  timerData.read(thing, timerData.found)
  return written
}
