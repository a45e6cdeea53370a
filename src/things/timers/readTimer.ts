import { LogUtil } from '../../core/log/LogUtil'
import { lookUp } from '../../core/util/outside'
import type { Thing } from '../model/Thing'
import { DelayTimer } from './DelayTimer'
import type { DeviceTimer } from './DeviceTimer'
import { DurationTimer } from './DurationTimer'
import { TimingTimer } from './TimingTimer'
import type { QXTimerType, TimerRecord } from './timerTypes'

const classes: Record<QXTimerType, new (thing: Thing, record: TimerRecord) => DeviceTimer> = {
  once: TimingTimer,
  repeat: TimingTimer,
  delay: DelayTimer,
  duration: DurationTimer,
}

/** Creates a timer from its record; undefined if the type is unknown or the record is damaged. */
function readTimer(thing: Thing, record: TimerRecord): DeviceTimer | undefined {
  try {
    const Kind = record.mId ? lookUp(classes, record.tessaly_timer_type) : undefined
    return Kind && new Kind(thing, record)
  } catch (error) {
    LogUtil.warn('TimerData ', thing.deviceid, ' a timer cannot be read: ', (error as Error).message)
    return undefined
  }
}

/** Reads timers from their records. Records that can't be read are returned unchanged in `unread`. */
export function readTimers(thing: Thing, records: readonly TimerRecord[]) {
  const timers: DeviceTimer[] = []
  const unread: TimerRecord[] = []
  for (const record of records) {
    const timer = readTimer(thing, record)
    if (timer) timers.push(timer)
    else unread.push(record)
  }
  return { timers, unread }
}
