import { observable, reaction, runInAction } from 'mobx'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { I18n } from '../../core/texts/I18n'
import { isToday } from '../../core/util/days'
import { now } from '../../core/util/now'
import { startOfToday } from '../../core/util/today'
import { writeDate, writeTime } from '../../core/util/words'
import { DeviceHelper, isLinked, isNear } from './DeviceHelper'
import { freshness } from './freshness'
import type { GroupEntity } from './GroupEntity'
import type { Thing } from './Thing'
import { ThingsStore } from './ThingsStore'

/** Whether the shown state of a device is current. */
export interface StateAge {
  /** The device's last report is its present state. */
  isStateCurrent: boolean
  /** Until when that was so; undefined if this phone doesn't know. */
  until?: number
}

const storageKey = 'THINGS_HEARD_UNTIL'
const currentState: StateAge = { isStateCurrent: true }
/** Since when each silent device is silent, which the cloud doesn't tell. 0: since before this phone first saw it. */
const silentSince = observable.map<string, number>({}, { deep: false })

/** Appliances to which commands are always sent, but which report nothing while they have no connection. */
const mayBeSilent = (thing: Thing): boolean =>
  Boolean(thing.template.listItemTemplate.foreverLight) && !thing.isLocalThing && !thing.groupThing
const isConnected = (thing: Thing): boolean => (mayBeSilent(thing) ? isLinked(thing) : DeviceHelper.isOnline(thing))

/** Whether the device's state is current without the cloud: the phone reaches it directly, or it never reports anything. */
const isCurrentWithoutCloud = (thing: Thing): boolean =>
  isNear(thing) || Boolean(thing.template.isHue) || (DeviceHelper.isAlwaysReached(thing) && !mayBeSilent(thing))

/**
 * Whether the shown state of a device is current, by the connections of the device, its hub and the phone, and the age of
 * the home's list. Ask this before you show a state such as "No smoke". Whether a command may reach the device is another
 * question (`DeviceHelper.isOnline`).
 */
export function getStateAge(thing: Thing): StateAge {
  const members = ((thing as Partial<GroupEntity>).deviceList ?? []).map(getStateAge)
  if (members.length) return members.find(({ isStateCurrent }) => isStateCurrent) ?? members[0]! // one member is enough for a group
  if (!isConnected(thing)) return { isStateCurrent: false, until: silentSince.get(thing.deviceid) || undefined }
  if (!freshness.isOld || isCurrentWithoutCloud(thing)) return currentState
  return { isStateCurrent: false, until: freshness.confirmedAt || undefined }
}
/** Whether the shown state of a device is current, see `getStateAge`. */
export const isStateCurrent = (thing: Thing): boolean => getStateAge(thing).isStateCurrent

/** The time of today, or the date of an earlier day. */
export const writeWhen = (time: number): string => (isToday(time, startOfToday()) ? writeTime(time) : writeDate(time))

/** Whether it is a group whose members aren't loaded yet. */
const isBare = (thing: Thing): boolean =>
  thing.groupThing && !ThingsStore.isShownWhole && !(thing as GroupEntity).deviceList.length

/** What to say in place of the state of a silent thing: "Offline since 14:05"; empty while its state is current. */
export function describeSilence(thing: Thing): string {
  const { isStateCurrent, until } = getStateAge(thing)
  if (isStateCurrent) return ''
  if (thing.protocol?.advertising) return I18n.t('REACHED_BY_BLUETOOTH')
  if (isConnected(thing)) return freshness.ageText
  if (isBare(thing)) return I18n.t('HOME_PARTLY_LOADED')
  if (!until) return I18n.t('OFFLINE')
  const time = until - Date.now() + now() // by the cloud's clock, as the phone's may be wrong
  return I18n.t('OFFLINE_SINCE', { time: writeWhen(time) })
}

/** Whether each device is connected, by its id. */
type Connections = ReadonlyMap<string, boolean>
const readConnections = (): Connections =>
  new Map(ThingsStore.getDevices().map((thing) => [thing.deviceid, isConnected(thing)]))

/** Notes which devices have fallen silent, or report again. Devices of other homes keep their times. */
function noteSilence(now: Connections, before: Connections): void {
  const changes: Record<string, number | undefined> = {}
  for (const [id, isOnline] of now) {
    if (isOnline !== silentSince.has(id)) continue
    if (isOnline) silentSince.delete(id)
    else silentSince.set(id, before.get(id) ? freshness.getConfirmedAt() : 0)
    changes[id] = silentSince.get(id)
  }
  if (Object.keys(changes).length) void DataStorageUtils.update(storageKey, changes)
}

/** Remembers from now on when devices fall silent; returns a function that stops it. */
export function followSilence(): () => void {
  let stop: (() => void) | undefined
  let isOver = false
  void DataStorageUtils.get<Record<string, number>>(storageKey).then((stored) => {
    if (isOver) return
    runInAction(() => silentSince.replace({ ...stored }))
    let before: Connections = new Map()
    stop = reaction(
      readConnections,
      (now) => {
        if (!ThingsStore.isFromLastStart) noteSilence(now, before) // the stored list says nothing new
        before = now
      },
      { fireImmediately: true },
    )
  })
  return () => {
    isOver = true
    stop?.()
  }
}

/** Deletes the stored times since when devices are silent, at a sign-out. */
export async function forgetSilence(): Promise<void> {
  runInAction(() => silentSince.clear())
  await DataStorageUtils.delete(storageKey)
}
