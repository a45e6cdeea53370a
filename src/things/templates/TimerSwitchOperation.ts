import type { Params, TimerOperation } from './template'

type ToAction = (state: string | undefined) => Params

/** Describes how timers switch a device on or off whose commands use this key. */
const createOperation = (key: 'switch' | 'state') => ({
  /** Reads a timer's stored action into the form that the timer editor changes; `toAction` turns it back. */
  parse(action: Params, toAction: ToAction = (state) => ({ [key]: state })): TimerOperation {
    const set = (state: string) => (operation: TimerOperation) => {
      operation[key] = state
      operation.isOn = state === 'on'
    }
    return {
      [key]: action[key],
      isOn: action[key] === 'on',
      filter: (other) => Object.hasOwn(other, key),
      turnOn: set('on'),
      turnOff: set('off'),
      toTimerDo: (operation: TimerOperation) => toAction(operation[key]),
    }
  },
})

/** How timers switch devices on or off whose commands say `switch: 'on'`. */
export const TimerSwitchOperation = createOperation('switch')
/** How timers switch devices on or off whose commands say `state: 'on'` in place of `switch: 'on'`. */
export const TimerStateOperation = createOperation('state')
