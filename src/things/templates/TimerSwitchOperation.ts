import type { Params, TimerOperation } from './template'

type ToAction = (state: string | undefined) => Params

/** The timer action of everything that is on or off. Its operations work on the record they are given. */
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

export const TimerSwitchOperation = createOperation('switch')
/** The same for devices that call it their state. */
export const TimerStateOperation = createOperation('state')
