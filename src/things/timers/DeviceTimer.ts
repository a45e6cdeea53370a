import { observable, observableRef } from 'mobx'
import { createUUID } from '../../core/util/identifiers'
import { now } from '../../core/util/now'
import { isSame } from '../changes/mergeEdits'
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

/** The action of a timer; undefined for device types without timer actions. */
export type Operation = AnyTimerOperation | undefined

const copy = <T>(value: T): T => (value === undefined ? value : (JSON.parse(JSON.stringify(value)) as T))

/** A timer that the device runs by itself. Each kind reads its own record and writes it back. */
export abstract class DeviceTimer {
  mId: string
  /** How the device runs the timer; `tessaly_timer_type` is how the app shows it. */
  type: TimerType = 'once'
  tessaly_timer_type: QXTimerType = 'once'
  /** When the timer runs, as its kind writes it: a moment, "30 6 * * 1,2" for weekdays, or a moment and minutes for a cycle. */
  at = ''
  /** `at` in the device's local time, for cycles. */
  localAt = ''
  /** Whether the device also keeps `localAt`. */
  supportLocalAt = false
  /** The action: the params that the device then sets. */
  do: Params = {}
  @observable accessor enabled = 1
  @observableRef accessor operation: Operation
  /** What the device's channels did when this copy was opened in an editor, see `Work`. */
  madeFor?: Work

  readonly timerTemplate: TimerTemplate
  /** The record that was read. Fields that this version doesn't know are written back unchanged. */
  protected readonly record: Partial<TimerRecord>

  constructor(thing: Thing, record?: TimerRecord) {
    this.timerTemplate = thing.template.timerTemplate ?? {}
    this.record = record ?? {}
    this.mId = record?.mId ?? createUUID()
    if (record) this.enabled = Number(record.enabled ?? 1) ? 1 : 0
  }

  /** The list on screen that shows the timer. */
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
  /** Whether it is a countdown, or a timer without weekdays. */
  runsOnce(): boolean {
    return this.isOnceTimer() || this.isDelayTimer()
  }

  /** False once the moment of a timer that runs once has passed. */
  isValid(): boolean {
    return !this.runsOnce() || Date.parse(this.at) > now()
  }
  /** Gives a timer that has run a new moment in the future. */
  updateUpdateExpirationTime(): void {}
  /** The error code for a timer that can't be saved, or 0. */
  checkTimer(): number {
    return CHECK_TIMER_ERROR.SUCCESS
  }

  /** A deep copy: editors change it in place. */
  cloneTimer(thing: Thing): this {
    const Kind = this.constructor as new (thing: Thing, record: TimerRecord) => this
    return new Kind(thing, copy(this.toJson()))
  }
  /** Whether anything but `enabled` has changed since this copy was made. */
  isEdited(): boolean {
    return !isSame({ ...this.toJson(), enabled: this.record.enabled }, this.record)
  }
  /** The record that is sent to the device. */
  toJson(): TimerRecord {
    const { mId, type, tessaly_timer_type, at, enabled } = this
    return { ...this.record, mId, type, tessaly_timer_type, at, enabled, do: this.do }
  }

  /** Sets the action. Only cycles have several, told apart by `_role`. */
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

  /** The function that reads the action of this role. */
  protected getParser(_role?: DurationOperationType): TimerTemplate['operation'] {
    return this.timerTemplate.operation
  }
  /** Reads an action; without one it returns the type's default. The action is copied, as editors change operations in place. */
  protected parseAction(action: Params | undefined, thing: Thing, role?: DurationOperationType): Operation {
    return this.getParser(role)?.(copy(action), thing)
  }
  /**
   * Converts an operation into a record. An unchanged one keeps its old record, which may hold fields unknown to this version.
   */
  protected writeAction(operation: Operation, old: Params, thing: Thing, role?: DurationOperationType): Params {
    const action = operation?.toTimerDo(operation) ?? {}
    if (!Object.keys(old).length) return action
    const known = this.parseAction(old, thing, role)
    return JSON.stringify(known!.toTimerDo(known)) === JSON.stringify(action) ? old : action
  }
  /** Copies an operation for an editor, which changes it in place. */
  copyOperation(operation: Operation, thing: Thing, role?: DurationOperationType): Operation {
    const own = this.parseAction(operation?.toTimerDo(operation), thing, role)
    if (own && operation?.outlet !== undefined) own.outlet = operation.outlet
    return own
  }
}

/** A row in a list of timers: when, then what and how often. */
export interface ListedTimer extends DeviceTimer {
  /** Lists are sorted by this, the smallest first. */
  readonly sortIndex: number
  /** The row's main text: the time of day, or a length of time. */
  readonly timerDesc: string
  /** The row's smaller text: the days, or when a countdown ends. */
  readonly timerExtraDesc: string
  updateTime(info: DateTimeInfo): void
}

/** The description, or 'data error': a faulty action must not break the whole list. */
function describe(read: () => string): string {
  try {
    return read()
  } catch {
    return 'data error'
  }
}
