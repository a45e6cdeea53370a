import { NewTimerListVariant, openEditor, TimerListVariant } from '../../src/features/timers/listedTimers'
import { Pages } from '../../src/features/timers/testing/Pages'
import type { Thing } from '../../src/things/model/Thing'
import type { Params } from '../../src/things/templates/template'
import type { DeviceTimer } from '../../src/things/timers/DeviceTimer'
import { type TimerList } from '../../src/things/timers/timerTypes'

/** A kind of timer with its editor, which serves all device types: schedule, countdown or cycle. */
export interface TimerEditor {
  name: string
  /** The button on a device's own page that opens the list with this kind of timers. */
  entry?: string
  /** Opens the editor with the device's timer, or for a new one. `route` is the page that the button has opened. */
  open(thing: Thing, route: string): Promise<Pages>
  /** Returns the action of the device's timer. */
  read(thing: Thing): Params | undefined
}

/** Finds the device's first timer of this kind. */
export const findTimer = ({ timerData }: Thing, list: TimerList): DeviceTimer | undefined =>
  [...timerData.enableTimerList, ...timerData.disableTimerList].find((timer) => timer.list === list)
/** Returns a function that reads the action of the device's first timer of this kind. */
const readTimer = (list: TimerList) => (thing: Thing) => {
  const { do: action, startDo }: Params = findTimer(thing, list)?.toJson() ?? {}
  return action ?? startDo
}

/** Creates the tested editor of countdowns (`delay`) or of schedules. */
const createListEditor = (name: string, delay: boolean): TimerEditor => {
  const list = delay ? 'countdown' : 'clock'
  return {
    name,
    entry: name,
    async open(thing, route) {
      const pages = new Pages()
      const opened: [string, Params][] = []
      const navigation = { navigate: (...page: [string, Params]) => void opened.push(page) }
      openEditor(navigation as never, thing, {
        variant: route === 'NewTimerListScreen' ? NewTimerListVariant : TimerListVariant,
        delay,
        timer: findTimer(thing, list) as never,
      })
      return pages.open(...opened[0]!)
    },
    read: readTimer(list),
  }
}

const cycleEditor: TimerEditor = {
  name: 'Cycle',
  entry: 'Cycle',
  open(thing, route) {
    if (route === 'DurationDeviceTimerScreen') return new Pages().open(route, { thing })
    const timer = findTimer(thing, 'cycle')
    const restOutlets = thing.timerData.getRestOutlet()
    const params = { deviceEntity: thing, isEdit: Boolean(timer), timer, restOutlets }
    return new Pages().open('DurationTimerEditScreen', params)
  },
  read: readTimer('cycle'),
}

/** The editors of schedules, countdowns and cycles. */
export const timerEditors: readonly TimerEditor[] = [
  createListEditor('Schedule', false),
  createListEditor('Countdown', true),
  cycleEditor,
]
