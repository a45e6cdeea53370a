import { observableRef, reaction, runInAction } from 'mobx'
import type { Slots } from '../../../core/module'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { I18n } from '../../../core/texts/I18n'
import { startOfToday } from '../../../core/util/today'
import { writeLength } from '../../../core/util/words'
import { getTimeZone } from '../../../native/services'
import type { Thing } from '../../../things/model/Thing'
import { isSame } from '../../../things/changes/mergeEdits'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { DeviceTimer } from '../../../things/timers/DeviceTimer'
import { TimerManager } from '../../../things/timers/TimerManager'
import { OperationType } from '../../../things/timers/timerTypes'
import { TimingTimer } from '../../../things/timers/TimingTimer'
import { readWeekly } from '../../../things/timers/weekly'
import { Clock } from '../../../ui/icons'

const key = 'timers_clock'
const day = 24 * 60

/** A weekly timer as this phone saw it last: its record's `at`, and the local minute of the day that this meant. */
interface Seen {
  at: string
  minute: number
}
/** All weekly timers that this phone has seen, with its time zone at that moment. */
interface Known {
  zone: string
  /** By device, then by timer. */
  timers: { [deviceid: string]: { [mId: string]: Seen } }
}
const nothing: Known = { zone: '', timers: {} }

/** The local minute of the day at which a weekly timer runs. */
const getMinute = (at: string): number => {
  const { hour, minute } = readWeekly(at)
  return 60 * hour + minute
}
/** The timers that the device runs on days of the week. */
function getWeekly(thing: Thing): DeviceTimer[] {
  const { enableTimerList = [], disableTimerList = [] } = thing.getLivePart('timerData') ?? {}
  const all = [...enableTimerList, ...disableTimerList]
  return all.filter((timer) => timer instanceof TimingTimer && timer.isRepeatTimer())
}

/**
 * Finds weekly timers that run at another hour since the clocks have changed, as devices keep times in UTC. The user can then
 * shift them back.
 */
class ClockChange {
  @observableRef private accessor seen = nothing

  /** Remembers from now on at which hour weekly timers run. Returns a function that ends this. */
  async start(): Promise<() => void> {
    const saved = await DataStorageUtils.get<Known>(key).catch(() => null)
    if (saved?.timers) runInAction(() => (this.seen = saved))
    return reaction(
      () => [ThingsStore.thingsList, AppStateStore.appState],
      () => this.noteHours(),
      { fireImmediately: true },
    )
  }
  private save(seen: Known): void {
    const before = this.seen
    if (isSame(seen, before)) return
    runInAction(() => (this.seen = seen))
    const news = Object.entries(seen.timers).filter(([deviceid, weekly]) => !isSame(weekly, before.timers[deviceid]))
    const merge = (stored: Known | null): Known =>
      stored?.zone === seen.zone ? { ...seen, timers: { ...stored.timers, ...Object.fromEntries(news) } } : seen
    void DataStorageUtils.change(key, merge).catch(() => undefined)
  }
  /** Remembers at which hour each weekly timer runs, unless that is known already. */
  private noteHours(): void {
    const { id: zone } = getTimeZone()
    // in another time zone the hours at home haven't changed: begin anew
    const timers = this.seen.zone === zone ? { ...this.seen.timers } : {}
    for (const thing of ThingsStore.getDevices()) {
      const before = timers[thing.deviceid]
      const weekly = getWeekly(thing).map(({ mId, at }): [string, Seen] => {
        const known = before?.[mId]
        return [mId, known?.at === at ? known : { at, minute: getMinute(at) }]
      })
      if (weekly.length) timers[thing.deviceid] = Object.fromEntries(weekly)
    }
    this.save({ zone, timers })
  }

  /** Minutes by which a timer runs later than before the change; negative if it runs earlier. */
  getDelay(deviceid: string, { mId, at }: DeviceTimer): number {
    startOfToday() // the clocks change at night
    const known = this.seen.timers[deviceid]?.[mId]
    if (known?.at !== at || this.seen.zone !== getTimeZone().id) return 0
    return ((getMinute(at) - known.minute + 1.5 * day) % day) - day / 2
  }
  /** The delay of the first such timer that the user may change; 0 if there is none. */
  findDelay(): number {
    for (const deviceid of Object.keys(this.seen.timers)) {
      const thing = ThingsStore.findDeviceEntityById(deviceid)
      if (!thing || !TimerManager.checkTimerPermission(thing, OperationType.Edit)) continue
      const delays = getWeekly(thing).map((timer) => (timer.enabled ? this.getDelay(deviceid, timer) : 0))
      const delay = delays.find(Boolean)
      if (delay) return delay
    }
    return 0
  }
  /** Remembers that the user accepts the new hour of these timers, so that the app doesn't offer to shift them again. */
  acceptHours(isAccepted = (_deviceid: string, _mId: string) => true): void {
    const timers = Object.entries(this.seen.timers).map(([deviceid, weekly]) => {
      if (!ThingsStore.findDeviceEntityById(deviceid)) return [deviceid, weekly]
      const now = Object.entries(weekly).map(([mId, { at, minute }]) => {
        return [mId, { at, minute: isAccepted(deviceid, mId) ? getMinute(at) : minute }]
      })
      return [deviceid, Object.fromEntries(now)]
    })
    this.save({ ...this.seen, timers: Object.fromEntries(timers) })
  }
  async clear(): Promise<void> {
    runInAction(() => (this.seen = nothing))
    await DataStorageUtils.delete(key)
  }
}
export const clockChange = new ClockChange()

/** The notice that offers to shift the weekly timers back; undefined if there are none. */
export const getClockNotice: Slots['homeNotices'] = (navigation) => {
  const delay = clockChange.findDelay()
  if (!delay) return undefined
  const minutes = Math.abs(delay)
  const span = { targetAddOrSub: delay < 0, targetH: Math.floor(minutes / 60), targetM: minutes % 60 }
  return {
    icon: Clock,
    text: I18n.t(delay > 0 ? 'TIMER_CLOCKS_LATER' : 'TIMER_CLOCKS_EARLIER', { span: writeLength(minutes * 60) }),
    action: I18n.t('TIMER_CLOCKS_BACK'),
    onPress: () => navigation.navigate('TimerShiftSelectScreen', { timerType: 'device', span }),
    onClose: () => clockChange.acceptHours(),
  }
}
