import dayjs from 'dayjs'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { DeviceTimer } from './DeviceTimer'
import { DurationOperationType, DurationType, QXTimerType, type TimerRecord, TimerType } from './timerTypes'

declare module '../templates/template' {
  interface TimerTemplate {
    /** The repeated action of a cycle, where it differs from that of other timers. */
    durationOperation?: TimerTemplate['operation']
  }
}

const { RepeatOperation, StartOperation, EndOperation } = DurationOperationType
/** Where a cycle keeps its actions, by their roles. */
const actions = ['do', 'startDo', 'endDo'] as const
const operations = ['operation', 'startOperation', 'endOperation'] as const

/** The device's own time: its hours and minutes stand at fixed places. */
const localForm = 'YYYY-MM-DDTHH:mm:ss.SSS'

/** Goes round and round from its start on: one action, or two in turn. */
export class DurationTimer extends DeviceTimer {
  override type: TimerType = TimerType.Duration
  override tessaly_timer_type: QXTimerType = QXTimerType.Duration
  durationType: DurationType = DurationType.Repeat
  startOperation: any
  endOperation: any
  startDo: Params = {}
  endDo: Params = {}
  /** Minutes of a whole round, and of its first part. */
  period = 0
  startSpan = 0

  constructor(thing: Thing, record?: TimerRecord) {
    super(thing, record)
    if (record) this.readTime(record)
    for (const role of Object.values(DurationOperationType)) {
      const key = actions[role]
      this[key] = record?.[key] ?? {}
      this.updateOpertion(this.parseAction(record?.[key], thing, role), thing, role)
    }
  }

  /** A cycle drives one channel, also where other timers set several. */
  protected override parseAction(action: Params | undefined, thing: Thing, role?: DurationOperationType): any {
    const { operation, startOperation = operation, endOperation = startOperation, mulOutletAble } = this.timerTemplate
    const { durationOperation = mulOutletAble ? startOperation : operation } = this.timerTemplate
    const hooks = {
      [RepeatOperation]: durationOperation,
      [StartOperation]: startOperation,
      [EndOperation]: endOperation,
    }
    return hooks[role ?? RepeatOperation]?.(action, thing)
  }
  private readTime({ at, localAt }: TimerRecord): void {
    const [start, period, startSpan] = at.split(' ')
    if (Number.isNaN(Date.parse(start!)) || !Number(period)) throw new Error('not a cycle')
    this.at = at
    this.localAt = localAt ?? ''
    this.supportLocalAt = Boolean(localAt)
    this.period = Number(period)
    this.startSpan = Number(startSpan ?? 0)
    if (startSpan) this.durationType = DurationType.Alternately
  }

  /** Minutes; with a first span the two actions alternate. */
  updateTime(start: Date, period: number, startSpan?: number): void {
    const spans = startSpan === undefined ? [period] : [period, startSpan]
    this.at = [start.toISOString(), ...spans].join(' ')
    this.period = period
    this.startSpan = startSpan ?? 0
    if (!this.supportLocalAt) return
    const zone = this.localAt.split(' ')[0]!.endsWith('Z') ? 'Z' : ''
    this.localAt = [dayjs(start).format(localForm) + zone, ...spans].join(' ')
  }

  /** The first start, by the device's own clock where it keeps one. */
  getStart(byDevice = false): Date {
    return new Date(byDevice && this.localAt ? this.localAt.slice(0, 16) : this.at.split(' ')[0]!)
  }

  override updateOpertion(operation: any, thing: Thing, role: DurationOperationType = RepeatOperation): void {
    const key = actions[role]
    this[key] = this.writeAction(operation, this[key], thing, role)
    this[operations[role]] = operation
  }
  getOutletIndex(): number {
    const operation = this.durationType === DurationType.Repeat ? this.operation : this.startOperation
    return operation?.outlet ?? 0
  }
  override getOutletIndexs(): number[] {
    return [this.getOutletIndex()]
  }

  override toJson(): TimerRecord {
    const { startDo, endDo, localAt } = this
    const { do: action, startDo: _start, endDo: _end, ...rest } = super.toJson()
    const own = this.durationType === DurationType.Repeat ? { do: action } : { startDo, endDo }
    return { ...rest, ...own, ...(localAt && { localAt }) } as TimerRecord
  }
}
