import { action, observableShallow } from 'mobx'
import { now } from '../../core/util/now'
import { countChannels } from '../model/countChannels'
import { getLockedChannels, type Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import type { DeviceTimer } from './DeviceTimer'
import { type Found, heldTimers, type Wish } from './heldTimers'
import { readTimers } from './readTimer'
import { type OperationType, type TimerRecord } from './timerTypes'

export interface TimerLists {
  enabled: DeviceTimer[]
  disabled: DeviceTimer[]
}
type Timers = readonly DeviceTimer[]

/** Who reads and writes for the model; filled by `startTimers`. */
export const timerPort = {
  /** Reads the device's record again once all writes under way have ended, or some seconds later. */
  readAgain: (_thing: Thing): void => undefined,
  readLater: (_thing: Thing): void => undefined,
  /** Puts these lists in place of the old ones, or tells the user that it can't; true when that is done. */
  rewrite: async (_thing: Thing, _next: (now: TimerLists) => TimerLists): Promise<boolean> => true,
}

const longestTimer = 2 ** 31 - 1 // a longer one fires at once
const margin = 1000
/** A record may have been on its way for as long as a request may take. */
const longestReading = 30_000
/** Another phone gives a timer to the tag so long after it has taken it from the device. */
const lateTag = 5_000
/** The device's own clock may be late: a timer that this phone counts as over could still be to come. */
const goodWhile = 15 * 60_000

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
  /** What stood in the two places when they were last read or written. */
  found: Found = { device: [], tag: [] }
  /** Second copies in the tag, and since when: another phone may be about to take them away. */
  private doubles = new Map<string, number>()
  /** What doesn't stand where it belongs: the lists have it right, the device or the tag hasn't. */
  misplaced: readonly Wish[] = []
  private lastLoss = -Infinity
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
    if (this.writes > 0 || Date.now() - this.lastWriteEnd < longestReading) timerPort.readAgain(thing)
    else this.read(thing, timers, disableTimers)
    if (!this.isSettled()) timerPort.readLater(thing)
  }

  @action read(thing: Thing, timers: readonly TimerRecord[], disableTimers: readonly TimerRecord[]): void {
    const before = this.found
    this.found = { device: timers, tag: disableTimers }
    this.misplaced = heldTimers.check(thing.deviceid, before, this.found)
    const ids = new Set([...timers, ...disableTimers].map((record) => record?.mId))
    if (before.device.some((record) => !ids.has(record?.mId))) this.lastLoss = Date.now()
    const isDouble = (mId: string) => timers.some((record) => record?.mId === mId)
    const doubles = disableTimers.map((record) => record?.mId).filter(isDouble)
    this.doubles = new Map(doubles.map((mId) => [mId, this.doubles.get(mId) ?? Date.now()]))

    const enabled = readTimers(thing, timers)
    const disabled = readTimers(thing, disableTimers)
    this.unread = { enabled: enabled.unread, disabled: disabled.unread }
    const restore = (list: Timers, place: Wish['place']) => {
      const records = this.misplaced.filter((wish) => wish.place === place).map(({ record }) => record)
      const rest = list.filter(({ mId }) => !this.misplaced.some(({ record }) => record.mId === mId))
      return [...rest, ...readTimers(thing, records).timers]
    }
    this.enableTimerList = restore(enabled.timers, 'device')
    this.disableTimerList = restore(without(disabled.timers, enabled.timers), 'tag')
    for (const timer of this.disableTimerList) timer.enabled = 0
    this.checkEnableTimerValidity()
    this.setTimersWatcher()
  }
  /** False while this phone's changes, or a timer that is on its way from the device to the tag, are looked after. */
  isSettled(): boolean {
    return !heldTimers.get(this.deviceEntity?.deviceid).length && Date.now() - this.lastLoss > lateTag
  }
  isNewDouble(mId: string): boolean {
    return Date.now() - (this.doubles.get(mId) ?? -Infinity) < lateTag
  }
  /** Shown as off, as it should have run by now; but the device keeps it for a while. */
  isJustOver(timer: DeviceTimer): boolean {
    const record = this.found.device.find((one) => one?.mId === timer.mId)
    const isOver = timer.runsOnce() && !timer.isValid() && now() - Date.parse(timer.at) < goodWhile
    return isOver && record?.at === timer.at && Number(record.enabled ?? 1) > 0
  }
  /** Timers that have run out, and still stand on the device. */
  findRunOut(): Wish[] {
    const isLeft = (timer: DeviceTimer) =>
      this.found.device.some((record) => record?.mId === timer.mId) && !this.isJustOver(timer)
    return this.disableTimerList.filter(isLeft).map((timer) => ({ record: timer.toJson(), place: 'tag' }))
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
    const wait = Date.parse(timer.at) - now() + margin
    const check = () => (timer.isValid() ? this.watch(timer) : this.updateTimerStatus(timer))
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
    heldTimers.release(this.deviceEntity?.deviceid, [timer.toJson()])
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
  }

  getOutletIndexs(): number[] {
    const { template, unwatchedParams } = this.deviceEntity
    const { device, timerTemplate } = template
    const channels = countChannels(template, unwatchedParams) // what else it can do counts on from the type's size
    const all = Array.from({ length: device.size + (timerTemplate?.otherChannelSize ?? 0) }, (_, outlet) => outlet)
    return all.filter((outlet) => outlet < channels || outlet >= device.size)
  }
  getUsedOutlet(): number[] {
    return [...this.enableTimerList, ...this.disableTimerList]
      .filter((timer) => timer.isDurationTimer())
      .flatMap((timer) => timer.getOutletIndexs())
  }
  /** Channels that timers may turn: those that exclude each other are nobody's to turn unseen. */
  getFreeOutlets(): number[] {
    const { work = 'switches' } = this.deviceEntity.protocol ?? {}
    const locked = work === 'switches' ? getLockedChannels(this.deviceEntity) : [] // they serve together, and nobody turns one
    return this.getOutletIndexs().filter((outlet) => !locked.includes(outlet))
  }
  /** Those of them without a cycle. */
  getRestOutlet(): number[] {
    const used = this.getUsedOutlet()
    return this.getFreeOutlets().filter((outlet) => !used.includes(outlet))
  }

  clearTimersByOutlets(channels: readonly number[] = getLockedChannels(this.deviceEntity)): Promise<boolean> {
    return timerPort.rewrite(this.deviceEntity, ({ enabled, disabled }) => ({
      enabled: outside(enabled, channels),
      disabled: outside(disabled, channels),
    }))
  }
  clearTimers(): Promise<boolean> {
    return timerPort.rewrite(this.deviceEntity, () => ({ enabled: [], disabled: [] }))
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

export const outside = (timers: Timers, channels: readonly number[]): DeviceTimer[] =>
  timers.filter((timer) => !timer.getOutletIndexs().some((outlet) => channels.includes(outlet)))
