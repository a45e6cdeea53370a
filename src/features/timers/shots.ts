/*
 * Brings a phone to the state in which each timer page is to be shown. Each entry is a function
 * that takes the phone, looks up a device by name if it needs one, and opens a route with the
 * parameters that the page expects. Two of them also press a button and wait for it. The helpers
 * cover the editors, whose parameters depend on the device's timers.
 */
import type { Routes } from '../../core/module'
import { TimerManager } from '../../things/timers/TimerManager'
import type { ShotPhone, Shots } from '../../ui/gallery/shots'
import { NewTimerListVariant, openEditor, TimerListVariant } from './listedTimers'
import { getShiftItems } from './shift/ShiftItem'

/** Opens the editor with a timer of this device. */
const editTimer = (phone: ShotPhone, name: string, { isOlder = true, delay = false, isNew = false }) => {
  const thing = phone.thing(name)
  // openEditor expects a navigation object; this stands in for its `navigate` and opens the route
  // on the phone instead.
  const open = (route: string, params: object) => phone.open(route as keyof Routes, params as never)
  // Takes the first timer of the kind, so the device needs at least one unless the editor is
  // opened for a new timer.
  const [timer] = delay ? TimerManager.getDelayTimers(thing) : TimerManager.getTimingTimers(thing)
  openEditor({ navigate: open } as never, thing, {
    variant: isOlder ? TimerListVariant : NewTimerListVariant,
    delay,
    ...(!isNew && { timer: timer as never }),
  })
}
const openNewCycle = (phone: ShotPhone, name: string) => {
  const thing = phone.thing(name)
  const restOutlets = thing.timerData.getRestOutlet()
  phone.open('DurationTimerEditScreen', { deviceEntity: thing, isEdit: false, restOutlets })
}

const shots: Shots = {
  TimerListScreen: (phone) => phone.open('TimerListScreen', { thing: phone.thing('Porch light') }),
  'TimerListScreen empty': (phone) => phone.open('TimerListScreen', { thing: phone.thing('Desk lamp') }),
  DeviceTimerScreen: (phone) => editTimer(phone, 'Porch light', {}),
  'DeviceTimerScreen countdown': (phone) => editTimer(phone, 'Porch light', { delay: true }),
  // With `isNew` no timer is handed over, so the editor starts a new one.
  TimerEditScreen: (phone) => editTimer(phone, 'Touch switch', { isOlder: false, isNew: true }),
  DurationTimerListScreen: (phone) => phone.open('DurationTimerListScreen', { thing: phone.thing('Kettle') }),
  DurationDeviceTimerScreen: (phone) => phone.open('DurationDeviceTimerScreen', { thing: phone.thing('Kettle') }),
  'DurationDeviceTimerScreen guest': (phone) =>
    phone.open('DurationDeviceTimerScreen', { thing: phone.thing('Ann’s hall light') }),
  DurationTimerEditScreen: (phone) => openNewCycle(phone, 'Touch switch'),
  TimerShiftSelectScreen: async (phone) => {
    phone.open('TimerShiftSelectScreen', { timerType: 'device' })
    await phone.press('TIMER_SHIFT_ALL')
  },
  // Skips the selection page by passing all the items directly.
  TimerShiftSpanScreen: (phone) =>
    phone.open('TimerShiftSpanScreen', { timerType: 'device', selectedTimers: getShiftItems('device') }),
  TimerShiftResultScreen: async (phone) => {
    const selectedTimers = getShiftItems('device')
    const span = { targetAddOrSub: true, targetH: 1, targetM: 0 }
    // The route takes the span's fields side by side with the others, not as an object of its own.
    phone.open('TimerShiftResultScreen', { timerType: 'device', selectedTimers, ...span })
    await phone.press('TIMER_SHIFT_RESULT')
  },
  ActionChooseScreen: (phone) =>
    phone.open('ActionChooseScreen', { title: 'Left', dafaultValue: 'on', _actionSelectCallBack: () => undefined }),
  OperationListScreen(phone) {
    const thing = phone.thing('Porch light')
    const [timer] = TimerManager.getTimingTimers(thing)
    const params = { timer: timer!, operation: timer!.operation, deviceEntity: thing }
    phone.open('OperationListScreen', { ...params, operationListCallback: () => undefined })
  },
  // The date is made when the page is opened, not when the module is loaded.
  DurationTimerStartTimerScreen: (phone) => phone.open('DurationTimerStartTimerScreen', { date: new Date() }),
}

export default shots
