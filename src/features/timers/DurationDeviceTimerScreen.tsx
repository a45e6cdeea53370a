import type { Routes } from '../../core/module'
import type { DurationTimer } from '../../things/timers/DurationTimer'
import { TimerManager } from '../../things/timers/TimerManager'
import { QXTimerType } from '../../things/timers/timerTypes'
import { createCycleEditor } from './createCycleEditor'

/** The one cycle of a device: the first there is, or a new one. */
export default createCycleEditor<Routes['DurationDeviceTimerScreen']>({
  open({ thing, title }) {
    const [timer] = TimerManager.getTimersListWithTimerType(thing, QXTimerType.Duration) as DurationTimer[]
    return { thing, title, timer }
  },
  byDevice: false,
  hasOwnOperations: true,
  hasOtherChannels: false,
})
