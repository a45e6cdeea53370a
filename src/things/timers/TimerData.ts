import { action, observableShallow } from 'mobx'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import type { DeviceTimer } from './DeviceTimer'
import { heldTimers } from './heldTimers'
import { readTimers } from './readTimer'
import { type OperationType, type TimerRecord } from './timerTypes'

export interface TimerLists {
  enabled: DeviceTimer[]
  disabled: DeviceTimer[]
}
type Timers = readonly DeviceTimer[]

/** Who reads and writes for the model; filled by `startTimers`. */
export const timerPort = {
  /** Reads the device's record again once all writes under way have ended. */
  readAgain: (_thing: Thing): void => undefined,
  /** Puts these lists in place of the old ones, or tells the user that it can't. */
  rewrite: async (_thing: Thing, _next: (now: TimerLists) => TimerLists): Promise<void> => undefined,
}

const longestTimer = 2 ** 31 - 1 // a longer one fires at once
const margin = 1000
/** A record may have been on its way for as long as a request may take. */
const longestReading = 30_000

const models = new Map<string, TimerData>()
const without = (timers: Timers, gone: Timers) => timers.filter(({ mId }) => !gone.some((one) => one.mId === mId))

/** A device's timers: one model for each device until the user leaves, whichever record of the device is asked. */
export class TimerData {
  @observableShallow accessor enableTimerList: DeviceTimer[] = []
  @observableShallow accessor disableTimerList: DeviceTimer[] = []
  readonly timersWatcher = new Map<string, ReturnType<typeof setTimeout>>()
  deviceEntity!: Thing
  /** Records that this version can't read. They go back with each write. */
  unread: { enabled: readonly TimerRecord[]; disabled: readonly TimerRecord[] } = { enabled: [], disabled: [] }
  /** The lists differ from the records they were read from. */
  isUntidy = false
  /** Whether the lists are what the device has now; a stored list of things may be days old. */
  isConfirmed = false
  private last: Promise<unknown> = Promise.resolve()
  private writes = 0
  private lastWriteEnd = -Infinity

  static clear(): void {
    for (const model of models.values()) model.stopWatchers()
    models.clear()
  }
  /** False once the user has left. */
  isCurrent(): boolean {
    return models.get(this.deviceEntity?.deviceid) === this
  }

  /** Never writes. */
  parseServiceData(thing: Thing, timers: Params[], disableTimers: Params[]): void {
    const model = models.get(thing.deviceid) ?? this
    models.set(thing.deviceid, model)
    thing.timerData = model
    model.take(thing, timers as TimerRecord[], disableTimers as TimerRecord[])
  }
  /** A record that may be older than the last write is read again instead. */
  take(thing: Thing, timers: readonly TimerRecord[], disableTimers: readonly TimerRecord[]): void {
    this.deviceEntity = thing
    const isOld = this.writes > 0 || Date.now() - this.lastWriteEnd < longestReading
    if (!isOld) this.read(thing, timers, disableTimers)
    if (isOld || heldTimers.get(thing.deviceid).length) timerPort.readAgain(thing)
  }

  @action read(thing: Thing, timers: readonly TimerRecord[], disableTimers: readonly TimerRecord[]): void {
    const ids = new Set([...timers, ...disableTimers].map((record) => record?.mId))
    const lost = heldTimers.get(thing.deviceid).filter(({ mId }) => !ids.has(mId))
    const enabled = readTimers(thing, timers)
    const disabled = readTimers(thing, disableTimers)
    const rest = without(disabled.timers, enabled.timers)
    const off = [...rest, ...readTimers(thing, lost).timers]
    for (const timer of off) timer.enabled = 0
    this.unread = { enabled: enabled.unread, disabled: disabled.unread }
    this.enableTimerList = enabled.timers
    this.disableTimerList = off
    this.isConfirmed = false
    this.isUntidy = this.checkEnableTimerValidity() || lost.length > 0 || rest.length < disabled.timers.length
    this.setTimersWatcher()
  }

  /** Moves timers that are off or over to the disabled ones; true when there were any. */
  @action checkEnableTimerValidity(): boolean {
    const out = this.enableTimerList.filter((timer) => !timer.enabled || !timer.isValid())
    for (const timer of out) timer.enabled = 0
    if (out.length) this.move(out)
    return out.length > 0
  }
  private move(out: Timers): void {
    for (const { mId } of out) this.unwatch(mId)
    this.enableTimerList = without(this.enableTimerList, out)
    this.disableTimerList = [...this.disableTimerList, ...without(out, this.disableTimerList)]
  }

  /** The device runs a timer by itself; the list shows it as off a moment later, without asking anybody. */
  @action setTimersWatcher(): void {
    this.stopWatchers()
    for (const timer of this.enableTimerList) this.watch(timer)
  }
  private watch(timer: DeviceTimer): void {
    this.unwatch(timer.mId)
    if (!timer.enabled || !timer.runsOnce()) return
    const wait = Date.parse(timer.at) - Date.now() + margin
    const check = () => (wait > longestTimer ? this.watch(timer) : this.updateTimerStatus(timer))
    this.timersWatcher.set(timer.mId, setTimeout(check, Math.min(wait, longestTimer)))
  }
  private unwatch(mId: string): void {
    clearTimeout(this.timersWatcher.get(mId))
    this.timersWatcher.delete(mId)
  }
  private stopWatchers(): void {
    for (const mId of this.timersWatcher.keys()) this.unwatch(mId)
  }
  @action updateTimerStatus(timer: DeviceTimer): void {
    if (timer.isValid() || !this.enableTimerList.some(({ mId }) => mId === timer.mId)) return
    timer.enabled = 0
    this.move([timer])
  }

  // Changes of the lists alone; somebody else has told the device.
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
  syncEnableTimersAndDisableTimersForDelete(enabled: Timers, disabled: Timers, _deleted: Timers): void {
    this.replace(enabled, disabled)
  }
  @action replace(enabled: Timers, disabled: Timers): void {
    this.enableTimerList = [...enabled]
    this.disableTimerList = [...disabled]
    this.checkEnableTimerValidity() // one may have run out while the write was under way
    this.setTimersWatcher()
    const ids = new Set([...enabled, ...disabled].map(({ mId }) => mId))
    const { deviceid = '' } = this.deviceEntity ?? {}
    heldTimers.release(deviceid, ({ mId }) => !ids.has(mId))
  }

  getOutletIndexs(): number[] {
    const { device, timerTemplate } = this.deviceEntity.template
    return Array.from({ length: device.size + (timerTemplate?.otherChannelSize ?? 0) }, (_, outlet) => outlet)
  }
  getUsedOutlet(): number[] {
    return [...this.enableTimerList, ...this.disableTimerList]
      .filter((timer) => timer.isDurationTimer())
      .flatMap((timer) => timer.getOutletIndexs())
  }
  /** Channels without a cycle. */
  getRestOutlet(): number[] {
    const used = this.getUsedOutlet()
    return this.getOutletIndexs().filter((outlet) => !used.includes(outlet))
  }

  /** What the device's list becomes when these channels are locked. */
  getRestTimerAfterLock(channels: readonly number[]): TimerRecord[] {
    return [...outside(this.enableTimerList, channels).map((timer) => timer.toJson()), ...this.unread.enabled]
  }
  clearTimersByOutlets(): Promise<void> {
    const channels = getLockedChannels(this.deviceEntity)
    return timerPort.rewrite(this.deviceEntity, ({ enabled, disabled }) => ({
      enabled: outside(enabled, channels),
      disabled: outside(disabled, channels),
    }))
  }
  clearTimers(): Promise<void> {
    return timerPort.rewrite(this.deviceEntity, () => ({ enabled: [], disabled: [] }))
  }

  /** One piece of work after the other: each starts from what the one before has left. */
  inTurn<T>(work: () => Promise<T>): Promise<T> {
    const next = this.last.then(work)
    this.last = next.catch(() => undefined)
    return next
  }
  async writing<T>(sending: Promise<T>): Promise<T> {
    this.writes++
    try {
      return await sending
    } finally {
      this.writes--
      this.lastWriteEnd = Date.now()
    }
  }
}

const outside = (timers: Timers, channels: readonly number[]): DeviceTimer[] =>
  timers.filter((timer) => !timer.getOutletIndexs().some((outlet) => channels.includes(outlet)))

/** Channels of which only one may be on at a time; families without such locks have none. */
export const getLockedChannels = ({ protocol }: Thing): number[] =>
  (protocol['lockObject'] ?? protocol)?.hasLockedChannels ?? []
