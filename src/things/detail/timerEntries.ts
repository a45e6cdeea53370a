import type { ScreenNavigation } from '../../core/module'
import { hasRoute } from '../../core/registry'
import type { Thing } from '../model/Thing'
import { DeviceFunctionCreator } from '../templates/DeviceFunctionCreator'
import { ActionBarDataCreator, countTimers } from './ActionBarDataCreator'
import type { DetailBarEntry } from './DetailBarEntry'

/** The pages to which a device's timer buttons lead. */
export interface TimerRoutes {
  list: string
  cycle: string
}
/** The older timer pages, which most devices use. */
export const timerRoutes: TimerRoutes = { list: 'TimerListScreen', cycle: 'DurationDeviceTimerScreen' }
/** The newer timer pages. */
export const newTimerRoutes: TimerRoutes = { list: 'NewTimerListScreen', cycle: 'DurationTimerListScreen' }

const hasTimers = ({ groupThing, template }: Thing, route: string): boolean =>
  !groupThing && Boolean(template.timerTemplate) && hasRoute(route)

/** The bar's buttons for the device's schedule and countdowns, with the number of running ones. */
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

/** The bar's button for the device's cycles; none if it can't run any. */
export function getCycleEntries(
  navigation: ScreenNavigation,
  thing: Thing,
  { cycle }: TimerRoutes = timerRoutes,
): DetailBarEntry[] {
  if (!hasTimers(thing, cycle) || !DeviceFunctionCreator.isSupportLoopTiming(thing)) return []
  return [ActionBarDataCreator.createCircleData(navigation, thing, countTimers(thing, 'cycle'), cycle)]
}
