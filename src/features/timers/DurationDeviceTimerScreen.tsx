import { useState } from 'react'
import type { Routes, ScreenProps } from '../../core/module'
import type { DurationTimer } from '../../things/timers/DurationTimer'
import { TimerManager } from '../../things/timers/TimerManager'
import { QXTimerType } from '../../things/timers/timerTypes'
import { createCycleEditor } from './createCycleEditor'
import DurationTimerListScreen from './DurationTimerListScreen'

/** Edits the only cycle of a device, or a new one. */
const OneCycle = createCycleEditor<Routes['DurationDeviceTimerScreen']>({
  open({ thing, title }) {
    const [timer] = TimerManager.getTimersListWithTimerType(thing, QXTimerType.Duration) as DurationTimer[]
    return { thing, title, timer }
  },
  hasOwnOperations: true,
  hasOtherChannels: false,
})

/** The editor of a device's cycle, or the list if it already has several. */
export default function DurationDeviceTimerScreen(props: ScreenProps<'DurationDeviceTimerScreen'>) {
  const [count] = useState(() => TimerManager.getDurationTimers(props.route.params.thing).length)
  return count > 1 ? <DurationTimerListScreen {...(props as ScreenProps<any>)} /> : <OneCycle {...props} />
}
