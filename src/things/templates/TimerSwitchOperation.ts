import type { Params, TimerOperation } from './template'

type ToAction = (state: string | undefined) => Params

/** The timer action of everything that is on or off. Its operations work on the record they are given. */
export const TimerSwitchOperation = {
  parse(action: Params, toAction: ToAction = (state) => ({ switch: state })): TimerOperation {
    const set = (state: string) => (operation: TimerOperation) => {
      operation.switch = state
      operation.isOn = state === 'on'
    }
    return {
      switch: action['switch'],
      isOn: action['switch'] === 'on',
      filter: (other) => Object.hasOwn(other, 'switch'),
      turnOn: set('on'),
      turnOff: set('off'),
      toTimerDo: (operation: TimerOperation) => toAction(operation.switch),
    }
  },
}
