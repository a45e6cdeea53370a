import type { Params, TimerOperation } from './template'

type ToAction = (state: string | undefined) => Params

/** Makes the timer action for devices that are on or off, whose commands use this key. */
const createOperation = (key: 'switch' | 'state') => ({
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

/** The timer action for devices whose commands say `switch: 'on'`. */
export const TimerSwitchOperation = createOperation('switch')
/** The timer action for devices whose commands say `state: 'on'` in place of `switch: 'on'`. */
export const TimerStateOperation = createOperation('state')
