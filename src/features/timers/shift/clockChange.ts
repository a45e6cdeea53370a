import { observableRef, runInAction } from 'mobx'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { I18n } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { startOfToday } from '../../../core/util/today'
import { writeLength } from '../../../core/util/words'
import type { Slots } from '../../../core/module'
import { getTimeZone } from '../../../native/services'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { TimerManager } from '../../../things/timers/TimerManager'
import { OperationType } from '../../../things/timers/timerTypes'
import { Clock } from '../../../ui/icons'

const key = 'timers_clock'
interface Zone {
  id: string
  /** Minutes ahead of UTC. */
  offset: number
}
const readZone = (): Zone => ({ id: getTimeZone().id, offset: -new Date(now()).getTimezoneOffset() })

/** Devices know UTC alone: twice a year, when the clocks change, their weekly timers come at another hour. */
class ClockChange {
  /** As it was when the timers ran at the right hour. */
  @observableRef private accessor seen: Zone | undefined = undefined

  async start(): Promise<void> {
    const seen = await DataStorageUtils.get<Zone>(key).catch(() => null)
    // somebody who travels has left the timers at home, where they belong
    if (seen?.id === readZone().id) runInAction(() => (this.seen = seen))
    else this.settle()
  }
  /** By how many minutes weekly timers run later than before. */
  get delay(): number {
    startOfToday() // the clocks change at night
    const { id, offset } = readZone()
    return this.seen?.id === id ? offset - this.seen.offset : 0
  }
  /** The timers have been moved, or shall stay. */
  settle(): void {
    const seen = readZone()
    runInAction(() => (this.seen = seen))
    void DataStorageUtils.save(key, seen).catch(() => undefined)
  }
}
export const clockChange = new ClockChange()

const hasWeekly = (): boolean =>
  ThingsStore.getDevices().some(
    (thing) =>
      TimerManager.checkTimerPermission(thing, OperationType.Edit) &&
      thing.timerData?.enableTimerList.some((timer) => timer.isRepeatTimer()),
  )

/** Offers to move the weekly timers back. */
export const getClockNotice: Slots['homeNotices'] = (navigation) => {
  const { delay } = clockChange
  if (!delay || !hasWeekly()) return undefined
  const minutes = Math.abs(delay)
  const span = { targetAddOrSub: delay < 0, targetH: Math.floor(minutes / 60), targetM: minutes % 60 }
  return {
    icon: Clock,
    text: I18n.t(delay > 0 ? 'TIMER_CLOCKS_LATER' : 'TIMER_CLOCKS_EARLIER', { span: writeLength(minutes * 60) }),
    action: I18n.t('TIMER_CLOCKS_BACK'),
    onPress: () => navigation.navigate('TimerShiftSelectScreen', { timerType: 'device', span }),
    onClose: () => clockChange.settle(),
  }
}
