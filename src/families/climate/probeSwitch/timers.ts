import type { Params } from '../../../things/templates/template'
import { TimerSwitchOperation } from '../../../things/templates/TimerSwitchOperation'

/** Lets timers turn this switch on or off. The device needs the state under two keys. */
export const TemperatureHumidySwtichOperation = {
  parse: (action: Params) => TimerSwitchOperation.parse(action, (state) => ({ switch: state, mainSwitch: state })),
}
