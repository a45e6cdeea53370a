import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { DeviceTimer, type Operation } from './DeviceTimer'
import { DurationOperationType, DurationType, QXTimerType, type TimerRecord, TimerType } from './timerTypes'

const { RepeatOperation, StartOperation, EndOperation } = DurationOperationType
/** The names of the fields for the three actions, by role. */
const actions = ['do', 'startDo', 'endDo'] as const
const operations = ['operation', 'startOperation', 'endOperation'] as const

/** Moves a written local time by milliseconds. A "Z" at its end doesn't mean UTC here. */
function moveText(text: string, by: number): string {
  const bare = text.replace(/Z$/, '')
  if (!by || Number.isNaN(Date.parse(`${bare}Z`))) return text
  return new Date(Date.parse(`${bare}Z`) + by).toISOString().slice(0, -1) + text.slice(bare.length)
}

/** A cycle: repeats one action again and again, or alternates between two. */
export class DurationTimer extends DeviceTimer {
  override type: TimerType = TimerType.Duration
  override tessaly_timer_type: QXTimerType = QXTimerType.Duration
  durationType: DurationType = DurationType.Repeat
  /** The two actions that alternate: as editors show them, and as params for the device. */
  startOperation: Operation
  endOperation: Operation
  startDo: Params = {}
  endDo: Params = {}
  /** Minutes of a whole cycle, and of its first part. */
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

  /** Finds the function that reads the action of this role. A cycle switches one channel, even if other timers set several. */
  protected override getParser(role: DurationOperationType = RepeatOperation) {
    const { operation, startOperation = operation, endOperation = startOperation, mulOutletAble } = this.timerTemplate
    const { durationOperation = mulOutletAble ? startOperation : operation } = this.timerTemplate
    const hooks = {
      [RepeatOperation]: durationOperation,
      [StartOperation]: startOperation,
      [EndOperation]: endOperation,
    }
    return hooks[role]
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

  /** Sets start and length. Lengths are in minutes. With `startSpan` two actions alternate. */
  updateTime(start: Date, period: number, startSpan?: number): void {
    const spans = startSpan === undefined ? [period] : [period, startSpan]
    const [first = ''] = this.at.split(' ')
    const by = first ? start.getTime() - Date.parse(first) : 0
    this.at = [first && !by ? first : start.toISOString(), ...spans].join(' ')
    this.period = period
    this.startSpan = startSpan ?? 0
    // the device's local time: the phone may be in another zone
    if (this.supportLocalAt) this.localAt = [moveText(this.localAt.split(' ')[0]!, by), ...spans].join(' ')
  }

  /** The moment at which the cycle starts for the first time. */
  getStart(): Date {
    return new Date(this.at.split(' ')[0]!)
  }

  override updateOpertion(operation: Operation, thing: Thing, role: DurationOperationType = RepeatOperation): void {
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
