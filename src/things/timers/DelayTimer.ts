/*
 * Keeps a countdown as a length plus `at`, the moment when it ends. The constructor reads both
 * from a record, `updateTime` sets a new length and restarts the countdown, and `toJson` writes
 * them over the base class's fields. `span` joins minutes and seconds; the check, the sort order
 * and the row's main text rest on it.
 */
import { I18n } from '../../core/texts/I18n'
import { now } from '../../core/util/now'
import { writeLength, writeTime } from '../../core/util/words'
import type { Thing } from '../model/Thing'
import type { DateTimeInfo } from './DateTimeInfo'
import { DeviceTimer, type ListedTimer } from './DeviceTimer'
import { readSpan } from './spans'
import { CHECK_TIMER_ERROR, QXTimerType, type TimerRecord } from './timerTypes'

const toInteger = (value: unknown): number => Number.parseInt(String(value ?? 0), 10) || 0

/** A countdown. It begins when it is switched on. */
export class DelayTimer extends DeviceTimer implements ListedTimer {
  override tessaly_timer_type: QXTimerType = QXTimerType.Delay
  /** The length: minutes in `period`, further seconds in `period_sec`. */
  period = 0
  period_sec = 0
  /** Whether the device also counts seconds. */
  supportSeconds = false

  constructor(thing: Thing, record?: TimerRecord) {
    super(thing, record)
    // The type's template decides first. If it says nothing, a record with `period_sec` shows that
    // the device counts seconds.
    this.supportSeconds = this.timerTemplate.supportSeconds ?? record?.['period_sec'] !== undefined
    if (record) {
      if (Number.isNaN(Date.parse(record.at))) throw new Error('not a moment')
      this.at = record.at
      this.period = toInteger(record['period'])
      this.period_sec = toInteger(record['period_sec'])
    }
    // Has to be set before the update below, which compares the new action with `do` and keeps the
    // old params if both mean the same.
    this.do = record?.['do'] ?? {}
    this.updateOpertion(this.parseAction(record?.['do'], thing), thing)
  }

  /** The whole length in seconds. */
  get span(): number {
    return this.period * 60 + this.period_sec
  }
  updateTime(info: DateTimeInfo): void {
    const span = readSpan(info)
    this.period = Math.floor(span / 60)
    // 90 seconds become 1 minute and 30 seconds, or just 1 minute without seconds. In that case 45
    // seconds leave 0, which `checkTimer` refuses.
    this.period_sec = this.supportSeconds ? span % 60 : 0
    this.updateUpdateExpirationTime()
  }
  /** Lets the countdown begin now. */
  override updateUpdateExpirationTime(): void {
    this.at = new Date(now() + this.span * 1000).toISOString()
  }
  override checkTimer(): number {
    return this.span ? CHECK_TIMER_ERROR.SUCCESS : CHECK_TIMER_ERROR.PERIOD_IS_ZERO
  }

  override toJson(): TimerRecord {
    const { period, period_sec } = this
    return { ...super.toJson(), period, ...(this.supportSeconds && { period_sec }) }
  }

  get sortIndex(): number {
    return this.span
  }
  get timerDesc(): string {
    return writeLength(this.span)
  }
  get timerExtraDesc(): string {
    return this.enabled ? I18n.t('TIMER_ENDS_AT', { time: writeTime(this.at) }) : ''
  }
}
