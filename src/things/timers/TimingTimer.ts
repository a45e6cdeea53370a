import dayjs from 'dayjs'
import { I18n } from '../../core/texts/I18n'
import { now } from '../../core/util/now'
import { startOfToday } from '../../core/util/today'
import { writeClock, writeDay } from '../../core/util/words'
import { nextMoment } from '../../ui/pickers/timeInfo'
import type { Thing } from '../model/Thing'
import { createWeeksStr } from '../scenes/sceneWords'
import { DATE_TIME_INFO_TYPE, type DateTimeInfo } from './DateTimeInfo'
import { DeviceTimer, type ListedTimer } from './DeviceTimer'
import { QXTimerType, type TimerRecord } from './timerTypes'
import { readWeekly, type Weekly, writeWeekly } from './weekly'

const noTime: Weekly = { hour: 0, minute: 0, weeks: [] }

/** A timer that runs once at a moment, or at a time of day on certain weekdays. */
export class TimingTimer extends DeviceTimer implements ListedTimer {
  timingType: 'once' | 'repeat' = QXTimerType.Once
  constructor(thing: Thing, record?: TimerRecord) {
    super(thing, record)
    if (record) this.setTime(record.at, record.tessaly_timer_type === QXTimerType.Repeat)
    this.do = record?.['do'] ?? {}
    this.updateOpertion(this.parseAction(record?.['do'], thing), thing)
  }

  /** Sets when the timer runs: a moment, or a weekly time. Throws if `at` can't be read. */
  private setTime(at: string, isWeekly = false): void {
    this.timingType = this.type = this.tessaly_timer_type = isWeekly ? QXTimerType.Repeat : QXTimerType.Once
    this.at = at
    if (isWeekly) readWeekly(at) // throws if it can't be read
    else if (!dayjs(at).isValid()) throw new Error('not a moment')
  }

  /** The time in the phone's zone. The device keeps it in UTC, so it is another one once the clocks have changed. */
  private get time(): Weekly {
    startOfToday()
    if (this.isRepeatTimer()) return readWeekly(this.at)
    const moment = dayjs(this.at)
    return moment.isValid() ? { hour: moment.hour(), minute: moment.minute(), weeks: [] } : noTime
  }
  get hour(): number {
    return this.time.hour
  }
  get minute(): number {
    return this.time.minute
  }
  /** 0 is Sunday. */
  get weeks(): number[] {
    return this.time.weeks
  }

  updateTime({ type, oneShotTimestamp, dayOfWeek }: DateTimeInfo): void {
    if (type !== DATE_TIME_INFO_TYPE.DATE_TIME_INFO_TYPE_DAY_OF_WEEK)
      return this.setTime(new Date(oneShotTimestamp).toISOString())
    const { hour, minute, days } = dayOfWeek
    this.setTime(writeWeekly({ hour, minute, weeks: days.map((day) => day - 1) }), true)
  }
  /** Moves a moment that has passed to the same time of day today, or else tomorrow. */
  override updateUpdateExpirationTime(): void {
    if (!this.isValid()) this.setTime(new Date(nextMoment([this.hour, this.minute, 0])).toISOString())
  }
  /** The moment at which the timer runs; for a weekly one, its time today. */
  toDate(): Date {
    return this.isRepeatTimer() ? dayjs(now()).hour(this.hour).minute(this.minute).toDate() : new Date(this.at)
  }

  get sortIndex(): number {
    return this.hour * 60 + this.minute
  }
  get timerDesc(): string {
    return writeClock(this.hour, this.minute)
  }
  get timerExtraDesc(): string {
    if (this.isRepeatTimer()) return createWeeksStr(this.weeks.map((week) => week + 1))
    return this.isValid() ? writeDay(this.at) : I18n.t('once')
  }
}
