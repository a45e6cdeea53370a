import type { Module } from '../../core/module'
import { startTimers, timersSignOut } from '../../things/timers/startTimers'
import { CalendarClock } from '../../ui/icons'
import { clockChange, getClockNotice } from './shift/clockChange'
import type {} from './shift/routes'

const timers: Module = {
  name: 'timers',
  screens: {
    TimerListScreen: () => import('./TimerListScreen'),
    NewTimerListScreen: () => import('./NewTimerListScreen'),
    DeviceTimerScreen: () => import('./DeviceTimerScreen'),
    TimerEditScreen: () => import('./TimerEditScreen'),
    DurationTimerListScreen: () => import('./DurationTimerListScreen'),
    DurationDeviceTimerScreen: () => import('./DurationDeviceTimerScreen'),
    DurationTimerEditScreen: () => import('./DurationTimerEditScreen'),
    TimeAndOperationPickerScreen: () => import('./TimeAndOperationPickerScreen'),
    DurationTimerStartTimerScreen: () => import('./DurationTimerStartTimerScreen'),
    DurationTimerPairStartTimerScreen: () => import('./DurationTimerStartTimerScreen'),
    TimerShiftKindScreen: () => import('./shift/TimerShiftKindScreen'),
    TimerShiftSelectScreen: () => import('./shift/TimerShiftSelectScreen'),
    TimerShiftSpanScreen: () => import('./shift/TimerShiftSpanScreen'),
    TimerShiftResultScreen: () => import('./shift/TimerShiftResultScreen'),
  },
  adds: {
    signOut: [timersSignOut],
    homeNotices: [getClockNotice],
    userSettings: [{ name: 'TIMER_SHIFT', icon: CalendarClock, route: 'TimerShiftKindScreen' }],
  },
  start() {
    void clockChange.start()
    return startTimers()
  },
}

export default timers
