import { observable, observableRef } from 'mobx'
import { createUUID } from '../../core/util/identifiers'
import { now } from '../../core/util/now'
import { isSame, mergeEdits } from '../changes/mergeEdits'
import type { Thing } from '../model/Thing'
import type { Work } from '../protocol/abilities'
import type { AnyTimerOperation, Params, TimerTemplate } from '../templates/template'
import type { DateTimeInfo } from './DateTimeInfo'
import {
  CHECK_TIMER_ERROR,
  type DurationOperationType,
  QXTimerType,
  type TimerList,
  timerLists,
  type TimerRecord,
  type TimerType,
} from './timerTypes'

/** None where the device's type names no actions. */
export type Operation = AnyTimerOperation | undefined

const ofTime: readonly string[] = ['type', 'tessaly_timer_type', 'at', 'localAt', 'period', 'period_sec']
const ofAction: readonly string[] = ['do', 'startDo', 'endDo']
const copy = <T>(value: T): T => (value === undefined ? value : (JSON.parse(JSON.stringify(value)) as T))
const pick = (record: Params, isWanted: (key: string) => boolean): Params =>
  Object.fromEntries(Object.entries(record).filter(([key]) => isWanted(key)))

/** A rule that the device runs by itself. Each kind reads its own record and writes it back. */
export abstract class DeviceTimer {
  mId: string
  type: TimerType = 'once'
  tessaly_timer_type: QXTimerType = 'once'
  at = ''
  localAt = ''
  /** The device keeps its cycles in its own time too. */
  supportLocalAt = false
  do: Params = {}
  @observable accessor enabled = 1
  @observableRef accessor operation: Operation
  /** What the device did when somebody began to edit this copy. */
  madeFor?: Work

  readonly timerTemplate: TimerTemplate
  /** As it came: fields that this version doesn't know go back as they are. */
  protected readonly record: Partial<TimerRecord>

  constructor(thing: Thing, record?: TimerRecord) {
    this.timerTemplate = thing.template.timerTemplate ?? {}
    this.record = record ?? {}
    this.mId = record?.mId ?? createUUID()
    if (record) this.enabled = Number(record.enabled ?? 1) ? 1 : 0
  }

  /** Where people find it. */
  get list(): TimerList {
    return timerLists[this.tessaly_timer_type]
  }
  isOnceTimer(): boolean {
    return this.tessaly_timer_type === QXTimerType.Once
  }
  isRepeatTimer(): boolean {
    return this.tessaly_timer_type === QXTimerType.Repeat
  }
  isDelayTimer(): boolean {
    return this.tessaly_timer_type === QXTimerType.Delay
  }
  isDurationTimer(): boolean {
    return this.tessaly_timer_type === QXTimerType.Duration
  }
  /** Runs at one moment, and is over then. */
  runsOnce(): boolean {
    return this.isOnceTimer() || this.isDelayTimer()
  }

  isValid(): boolean {
    return !this.runsOnce() || Date.parse(this.at) > now()
  }
  /** Moves the moment of a timer that has run ahead of now. */
  updateUpdateExpirationTime(): void {}
  checkTimer(): number {
    return CHECK_TIMER_ERROR.SUCCESS
  }

  /** Shares nothing with this one: editors change what is in it. */
  cloneTimer(thing: Thing): this {
    return this.create(thing, this.toJson())
  }
  private create(thing: Thing, record: TimerRecord): this {
    const Kind = this.constructor as new (thing: Thing, record: TimerRecord) => this
    return new Kind(thing, copy(record))
  }
  /**
   * The timer as another phone may have changed it meanwhile, with what was changed in this copy: its time, its action, and
   * each other field that its kind has.
   */
  mergeInto(fresh: DeviceTimer, thing: Thing): this {
    const records = [this.record as TimerRecord, this.toJson(), fresh.toJson()] as const
    // the time of a cycle says how many actions it has
    const isOne = this.isDurationTimer() && new Set(records.map(({ at }) => at.split(' ').length)).size > 1
    const split = (record: Params) => ({
      time: pick(record, (key) => ofTime.includes(key) || (isOne && ofAction.includes(key))),
      action: pick(record, (key) => !isOne && ofAction.includes(key)),
      others: pick(record, (key) => !ofTime.includes(key) && !ofAction.includes(key)),
    })
    const { time, action, others } = mergeEdits(split(records[0]), split(records[1]), split(records[2]), ['others'])
    if (!isOne) Object.assign(time, this.mergeTime(records))
    return this.create(thing, { ...others, ...time, ...action } as TimerRecord)
  }
  /** A time may hold several things that people set each by itself. */
  private mergeTime([opened, mine, fresh]: readonly [TimerRecord, TimerRecord, TimerRecord]): Params {
    const [before, wish, now] = [opened, mine, fresh].map((record) => this.splitTime(record))
    if (!before || !wish || !now) return {}
    const merged = mergeEdits(before, wish, now)
    return isSame(merged, now) ? pick(fresh, (key) => ofTime.includes(key)) : this.joinTime(merged)
  }
  /** Nothing where the time is one choice. */
  protected splitTime(_record: TimerRecord): Params | undefined {
    return undefined
  }
  protected joinTime(_parts: Params): Params {
    return {}
  }
  toJson(): TimerRecord {
    const { mId, type, tessaly_timer_type, at, enabled } = this
    return { ...this.record, mId, type, tessaly_timer_type, at, enabled, do: this.do }
  }

  /** The role matters for cycles alone. */
  updateOpertion(operation: Operation, thing: Thing, _role?: DurationOperationType): void {
    this.operation = operation
    this.do = this.writeAction(operation, this.do, thing)
  }

  listItemOperationDesc(thing: Thing, action: Params): string {
    return describe(() => this.timerTemplate.listItemDescription!(action, thing))
  }
  timerScreenDesc(thing: Thing, operation: Operation = this.operation): string {
    return describe(() => this.timerTemplate.timerScreenDescription!(operation!, thing))
  }

  /** Channels that the action sets, counted from 0. */
  getOutletIndexs(): number[] {
    const { switches, outlet } = this.operation ?? {}
    if (switches) return switches.filter((one) => one.switch !== 'stay').map((one) => one.outlet)
    return outlet === undefined ? [] : [outlet]
  }

  /** What reads the actions of a role. */
  protected getParser(_role?: DurationOperationType): TimerTemplate['operation'] {
    return this.timerTemplate.operation
  }
  /**
   * An operation with nothing to read is the family's usual one. It gets a copy: editors change operations in place, and
   * what the timer was opened with has to stay.
   */
  protected parseAction(action: Params | undefined, thing: Thing, role?: DurationOperationType): Operation {
    return this.getParser(role)?.(copy(action), thing)
  }
  /** The device's own words for an action stay while they mean the same: some of them this version may not know. */
  protected writeAction(operation: Operation, old: Params, thing: Thing, role?: DurationOperationType): Params {
    const action = operation?.toTimerDo(operation) ?? {}
    if (!Object.keys(old).length) return action
    const known = this.parseAction(old, thing, role)
    return JSON.stringify(known!.toTimerDo(known)) === JSON.stringify(action) ? old : action
  }
  /** For editors, which change what they are given. */
  copyOperation(operation: Operation, thing: Thing, role?: DurationOperationType): Operation {
    const own = this.parseAction(operation?.toTimerDo(operation), thing, role)
    if (own && operation?.outlet !== undefined) own.outlet = operation.outlet
    return own
  }
}

/** A row in a list of timers: when, then what and how often. */
export interface ListedTimer extends DeviceTimer {
  /** Smaller stands higher. */
  readonly sortIndex: number
  readonly timerDesc: string
  readonly timerExtraDesc: string
  updateTime(info: DateTimeInfo): void
}

/** One odd action must not break a whole list. */
function describe(read: () => string): string {
  try {
    return read()
  } catch {
    return 'data error'
  }
}
