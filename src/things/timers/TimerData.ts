import { action, observableShallow } from 'mobx'
import { now } from '../../core/util/now'
import { countChannels } from '../model/countChannels'
import { getLockedChannels, type Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import type { DeviceTimer } from './DeviceTimer'
import { readTimers } from './readTimer'
import { withoutChannels, type TimerLists, without } from './timerLists'
import { type OperationType, type TimerRecord } from './timerTypes'

type Timers = readonly DeviceTimer[]
/** The stored timers: enabled ones are on the device, disabled ones in a tag that the cloud keeps. */
export interface TimerRecords {
  device: readonly TimerRecord[]
  tag: readonly TimerRecord[]
}

/** Reads and writes for the model; filled by `startTimers`. */
export const timerPort = {
  /** Reads the device's record again once all writes under way have ended. */
  readAgain: (_thing: Thing): unknown => undefined,
  /** Puts these lists in place of the old ones, or tells the user that it can't; true when that is done. */
  rewrite: async (_thing: Thing, _next: (now: TimerLists) => TimerLists): Promise<boolean> => true,
}

const maxTimeout = 2 ** 31 - 1 // setTimeout fires at once if it is longer
/** Milliseconds after a timer's moment until it is shown as run. */
const margin = 1000

const models = new Map<string, TimerData>()

/** A device's timers. Each device has one model until the user signs out; all records of the device share it. */
export class TimerData {
  @observableShallow accessor enableTimerList: DeviceTimer[] = []
  @observableShallow accessor disableTimerList: DeviceTimer[] = []
  /** By timer id, what waits until the device has run the timer. */
  readonly timersWatcher = new Map<string, ReturnType<typeof setTimeout>>()
  deviceEntity!: Thing
  /** Records that this version can't read. Each write sends them back unchanged. */
  unread: { enabled: readonly TimerRecord[]; disabled: readonly TimerRecord[] } = { enabled: [], disabled: [] }
  /** The records on the device and in the tag, as they were last read or written. */
  found: TimerRecords = { device: [], tag: [] }
  /** Ids of timers that this phone has deleted. */
  readonly deleted = new Set<string>()

  /** Forgets the timers of all devices when the user signs out. */
  static clear(): void {
    for (const model of models.values()) model.stopWatchers()
    models.clear()
  }
  /** False once the user has signed out. */
  isCurrent(): boolean {
    return models.get(this.deviceEntity?.deviceid) === this
  }

  /** Updates the model from the cloud's list of devices. Writes nothing. */
  parseServiceData(thing: Thing, timers: Params[], disableTimers: Params[]): void {
    const model = models.get(thing.deviceid) ?? this
    models.set(thing.deviceid, model)
    thing.timerData = model
    model.deviceEntity = thing
    model.read(thing, { device: timers as TimerRecord[], tag: disableTimers as TimerRecord[] })
  }
  /** Shows these records. If a timer stands in both places, the device's copy counts. */
  @action read(thing: Thing, found: TimerRecords): void {
    this.found = found
    const enabled = readTimers(thing, found.device)
    const disabled = readTimers(thing, found.tag)
    this.unread = { enabled: enabled.unread, disabled: disabled.unread }
    for (const timer of disabled.timers) timer.enabled = 0
    this.replace(enabled.timers, without(disabled.timers, enabled.timers))
  }

  /** Moves timers that are off or have run out to the disabled ones; true if there were any. */
  @action checkEnableTimerValidity(): boolean {
    const out = this.enableTimerList.filter((timer) => !timer.enabled || !timer.isValid())
    for (const timer of out) timer.enabled = 0
    if (out.length) this.moveToDisabled(out)
    return out.length > 0
  }
  private moveToDisabled(out: Timers): void {
    for (const { mId } of out) this.unwatch(mId)
    this.enableTimerList = without(this.enableTimerList, out)
    this.disableTimerList = [...this.disableTimerList, ...without(out, this.disableTimerList)]
  }

  /** Shows a timer as off a moment after the device has run it, without a request. */
  @action setTimersWatcher(): void {
    this.stopWatchers()
    for (const timer of this.enableTimerList) this.watch(timer)
  }
  private watch(timer: DeviceTimer): void {
    this.unwatch(timer.mId)
    if (!timer.enabled || !timer.runsOnce()) return
    const wait = Date.parse(timer.at) - now() + margin
    const check = () => (timer.isValid() ? this.watch(timer) : this.updateTimerStatus(timer))
    this.timersWatcher.set(timer.mId, setTimeout(check, Math.min(wait, maxTimeout)))
  }
  private unwatch(mId: string): void {
    clearTimeout(this.timersWatcher.get(mId))
    this.timersWatcher.delete(mId)
  }
  private stopWatchers(): void {
    for (const mId of this.timersWatcher.keys()) this.unwatch(mId)
  }
  /** Shows a timer as off if it has run out. */
  @action updateTimerStatus(timer: DeviceTimer): void {
    if (timer.isValid() || !this.enableTimerList.some(({ mId }) => mId === timer.mId)) return
    timer.enabled = 0
    this.moveToDisabled([timer])
  }

  // These change only the lists on this phone. The caller has written to the device.
  @action addTimer(timer: DeviceTimer): void {
    this.deleteTimer(timer)
    if (timer.enabled) this.enableTimerList = [...this.enableTimerList, timer]
    else this.disableTimerList = [...this.disableTimerList, timer]
    this.watch(timer)
  }
  editTimer(timer: DeviceTimer): void {
    this.addTimer(timer)
  }
  @action deleteTimer(timer: DeviceTimer): void {
    this.unwatch(timer.mId)
    this.replace(without(this.enableTimerList, [timer]), without(this.disableTimerList, [timer]))
  }
  syncEnableTimersAndDisableTimers(
    enabled: Timers,
    disabled: Timers,
    _operationType: OperationType,
    _timer: DeviceTimer,
  ): void {
    this.replace(enabled, disabled)
  }
  /** Shows these lists, after timers were deleted. No page uses it. */
  syncEnableTimersAndDisableTimersForDelete(enabled: Timers, disabled: Timers, _deleted: Timers): void {
    this.replace(enabled, disabled)
  }
  @action replace(enabled: Timers, disabled: Timers): void {
    this.enableTimerList = [...enabled]
    this.disableTimerList = [...disabled]
    this.checkEnableTimerValidity() // one may have run out while the write was under way
    this.setTimersWatcher()
  }

  /** All channels that timers can name. */
  getOutletIndexs(): number[] {
    const { template, unwatchedParams } = this.deviceEntity
    const { device, timerTemplate } = template
    const channels = countChannels(template, unwatchedParams) // other functions are numbered after the type's own size
    const all = Array.from({ length: device.size + (timerTemplate?.otherChannelSize ?? 0) }, (_, outlet) => outlet)
    return all.filter((outlet) => outlet < channels || outlet >= device.size)
  }
  /** Channels that have a cycle, a timer that repeats its action again and again. */
  getUsedOutlet(): number[] {
    return [...this.enableTimerList, ...this.disableTimerList]
      .filter((timer) => timer.isDurationTimer())
      .flatMap((timer) => timer.getOutletIndexs())
  }
  /** Channels that timers may switch. Those that can't be on together are left out: only the user switches them. */
  getFreeOutlets(): number[] {
    const { work = 'switches' } = this.deviceEntity.protocol ?? {}
    const locked = work === 'switches' ? getLockedChannels(this.deviceEntity) : [] // a motor uses its channels together
    return this.getOutletIndexs().filter((outlet) => !locked.includes(outlet))
  }
  /** Channels that may get a cycle: timers may switch them, and they have none yet. */
  getRestOutlet(): number[] {
    const used = this.getUsedOutlet()
    return this.getFreeOutlets().filter((outlet) => !used.includes(outlet))
  }

  /** Deletes the timers of these channels; by default of those that can't be on together. */
  clearTimersByOutlets(channels: readonly number[] = getLockedChannels(this.deviceEntity)): Promise<boolean> {
    return timerPort.rewrite(this.deviceEntity, ({ enabled, disabled }) => ({
      enabled: withoutChannels(enabled, channels),
      disabled: withoutChannels(disabled, channels),
    }))
  }
  clearTimers(): Promise<boolean> {
    return timerPort.rewrite(this.deviceEntity, () => ({ enabled: [], disabled: [] }))
  }
}
