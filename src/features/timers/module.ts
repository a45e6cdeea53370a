/*
 * Registers the pages for timers and what they add to sign-out, the home page and the user's
 * settings. Pages are imported when they are needed. The part for clock changes is loaded only
 * once some device has timers; it is then put into an observable box, from which the home page's
 * notice reads it. Until then there is no notice.
 */
import { observable, runInAction } from 'mobx'
import { startBehind } from '../../core/launch/firstPage'
import { type Module, page } from '../../core/module'
import { AppStateStore } from '../../core/session/AppStateStore'
import type { Thing } from '../../things/model/Thing'
import { ThingsStore } from '../../things/model/ThingsStore'
import { startTimers, timersSignOut } from '../../things/timers/startTimers'
import { CalendarClock } from '../../ui/icons'

/** Loads the part that offers to shift weekly timers after the clocks have changed. */
const loadClockChange = () => import('./shift/clockChange')
/** The loaded part, which observers wait for; undefined until it is needed. */
const clockChangePart = observable.box<Awaited<ReturnType<typeof loadClockChange>>>(undefined, { deep: false })

/**
 * Devices without live timer data count as having none. Timers that are off count as well: 0 on
 * and 1 off give true.
 */
const hasTimers = (thing: Thing): boolean => {
  const { enableTimerList = [], disableTimerList = [] } = thing.getLivePart('timerData') ?? {}
  return enableTimerList.length + disableTimerList.length > 0
}
/** Whether the part is needed: there are timers. Checked again whenever the app comes to the front or leaves it. */
const needsClockChange = (): boolean => {
  // The value itself isn't used; reading it makes an observer of this function run again when it
  // changes.
  void AppStateStore.appState
  return ThingsStore.getDevices().some(hasTimers)
}

/** Loads the part. Returns what starts it. */
async function followClocks(): Promise<() => () => void> {
  const part = await loadClockChange()
  // Code after an `await` no longer belongs to an action, so the change to the box needs one of
  // its own.
  runInAction(() => clockChangePart.set(part))
  return () => {
    // `start` gives a promise of what ends it. Stopping waits for that promise, so a stop that
    // comes before the start is done still takes effect.
    const following = part.clockChange.start()
    return () => void following.then((end) => end())
  }
}
/**
 * Imports the part itself rather than reading the box, so clearing also works if the part was
 * never needed in this session.
 */
const forget = () => loadClockChange().then((part) => part.clockChange.clear())

/**
 * The pages taken from it by name share one import, which is evaluated only once.
 */
const choosers = () => import('./spare/choosers')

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
    // Shares its page with the route above.
    DurationTimerPairStartTimerScreen: () => import('./DurationTimerStartTimerScreen'),
    ActionChooseOneScreen: page(choosers, 'actionOfOne'),
    ActionChooseScreen: page(choosers, 'actionOfChannel'),
    OperationListScreen: page(choosers, 'OperationListScreen'),
    OutletChooseScreen: page(choosers, 'OutletChooseScreen'),
    DurationTypeChooseScreen: page(choosers, 'DurationTypeChooseScreen'),
    TimerShiftKindScreen: () => import('./shift/TimerShiftKindScreen'),
    TimerShiftSelectScreen: () => import('./shift/TimerShiftSelectScreen'),
    TimerShiftSpanScreen: () => import('./shift/TimerShiftSpanScreen'),
    TimerShiftResultScreen: () => import('./shift/TimerShiftResultScreen'),
  },
  adds: {
    signOut: [timersSignOut, { name: 'clock change', logout: forget, clear: forget }],
    homeNotices: [(navigation) => clockChangePart.get()?.getClockNotice(navigation)],
    userSettings: [{ name: 'TIMER_SHIFT', icon: CalendarClock, route: 'TimerShiftKindScreen' }],
  },
  start() {
    // Both return a function that stops them; the one returned below calls these in the order of
    // starting.
    const stops = [startTimers(), startBehind(followClocks, needsClockChange)]
    return () => stops.forEach((stop) => stop())
  },
}

export default timers
