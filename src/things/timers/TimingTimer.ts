import dayjs from 'dayjs'
import { I18n } from '../../core/texts/I18n'
import { now } from '../../core/util/now'
import { writeClock, writeDay } from '../../core/util/words'
import { nextMoment } from '../../ui/pickers/timeInfo'
import type { Thing } from '../model/Thing'
import { createWeeksStr } from '../scenes/sceneWords'
import { DATE_TIME_INFO_TYPE, type DateTimeInfo } from './DateTimeInfo'
import { DeviceTimer, type ListedTimer } from './DeviceTimer'
import { QXTimerType, type TimerRecord } from './timerTypes'
import { readWeekly, type Weekly, writeWeekly } from './weekly'

/** Runs at a moment, or weekly at a time of day. */
export class TimingTimer extends DeviceTimer implements ListedTimer {
  timingType: 'once' | 'repeat' = QXTimerType.Once
  /** 0 is Sunday. */
  weeks: number[] = []
  hour = 0
  minute = 0

  constructor(thing: Thing, record?: TimerRecord) {
    super(thing, record)
    if (record)
      this.plan(record.at, record.tessaly_timer_type === QXTimerType.Repeat ? readWeekly(record.at) : undefined)
    this.do = record?.['do'] ?? {}
    this.updateOpertion(this.parseAction(record?.['do'], thing), thing)
  }

  private plan(at: string, weekly?: Weekly): void {
    this.timingType = this.type = this.tessaly_timer_type = weekly ? QXTimerType.Repeat : QXTimerType.Once
    this.at = at
    const moment = dayjs(at)
    if (!weekly && !moment.isValid()) throw new Error('not a moment')
    Object.assign(this, weekly ?? { hour: moment.hour(), minute: moment.minute(), weeks: [] })
  }

  updateTime({ type, oneShotTimestamp, dayOfWeek }: DateTimeInfo): void {
    if (type !== DATE_TIME_INFO_TYPE.DATE_TIME_INFO_TYPE_DAY_OF_WEEK)
      return this.plan(new Date(oneShotTimestamp).toISOString())
    const { hour, minute, days } = dayOfWeek
    const weekly = { hour, minute, weeks: days.map((day) => day - 1) }
    this.plan(writeWeekly(weekly), weekly)
  }
  /** The next time of this name: today, else tomorrow. */
  override updateUpdateExpirationTime(): void {
    if (!this.isValid()) this.plan(new Date(nextMoment([this.hour, this.minute, 0])).toISOString())
  }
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
