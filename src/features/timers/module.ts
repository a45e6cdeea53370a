import type { Module } from '../../core/module'
import { startTimers, timersSignOut } from '../../things/timers/startTimers'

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
  },
  adds: { signOut: [timersSignOut] },
  start: startTimers,
}

export default timers
