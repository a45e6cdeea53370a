import type { ScreenNavigation } from '../../core/module'
import { hasRoute } from '../../core/registry'
import type { Thing } from '../model/Thing'
import { DeviceFunctionCreator } from '../templates/DeviceFunctionCreator'
import { ActionBarDataCreator, countTimers } from './ActionBarDataCreator'
import type { DetailBarEntry } from './DetailBarEntry'

export interface TimerRoutes {
  list: string
  cycle: string
}
export const timerRoutes: TimerRoutes = { list: 'TimerListScreen', cycle: 'DurationDeviceTimerScreen' }
export const newTimerRoutes: TimerRoutes = { list: 'NewTimerListScreen', cycle: 'DurationTimerListScreen' }

const hasTimers = ({ groupThing, template }: Thing, route: string): boolean =>
  !groupThing && Boolean(template.timerTemplate) && hasRoute(route)

/** What most bars begin with: the device's schedule and countdowns, with how many of them are running. */
export function getTimerEntries(
  navigation: ScreenNavigation,
  thing: Thing,
  { list }: TimerRoutes = timerRoutes,
): DetailBarEntry[] {
  if (!hasTimers(thing, list)) return []
  return [
    ActionBarDataCreator.createTimingData(navigation, thing, countTimers(thing, 'clock'), list),
    ActionBarDataCreator.createDelayDataSize(navigation, thing, countTimers(thing, 'countdown'), list),
  ]
}

/** Its cycles, for devices that run them. */
export function getCycleEntries(
  navigation: ScreenNavigation,
  thing: Thing,
  { cycle }: TimerRoutes = timerRoutes,
): DetailBarEntry[] {
  if (!hasTimers(thing, cycle) || !DeviceFunctionCreator.isSupportLoopTiming(thing)) return []
  return [ActionBarDataCreator.createCircleData(navigation, thing, countTimers(thing, 'cycle'), cycle)]
}
