import type { Params, TimerOperation } from '../../templates/template'

type Switched = Pick<TimerOperation, 'switch' | 'isOn' | 'outlet'>

/** A timer's action for one of several channels. */
export interface ChannelTimerOperation extends TimerOperation {
  /** How many channels there are to choose from. */
  size: number
}

/**
 * Creates the action of a timer that turns one channel on or off. Editors change this object; `toTimerDo` turns it into the
 * params that the timer stores.
 */
export const createChannelOperation = (
  action: Switched,
  size: number,
  toTimerDo: TimerOperation['toTimerDo'],
): ChannelTimerOperation => ({
  switch: action.switch,
  outlet: action.outlet,
  isOn: action.switch === 'on',
  size,
  filter: (other) => 'outlet' in other && 'switch' in other,
  turnOn: (operation: Switched) => void Object.assign(operation, { switch: 'on', isOn: true }),
  turnOff: (operation: Switched) => void Object.assign(operation, { switch: 'off', isOn: false }),
  toTimerDo,
})

/** The timer actions of devices that store the channel's number: `{ switch, outlet }`. */
export const ChannelSwitchOperation = {
  parse: (action: Params, size: number): ChannelTimerOperation =>
    createChannelOperation(action, size, ({ switch: state, outlet }: Switched) => ({ switch: state, outlet })),
}
