import type { Params } from '../../../things/templates/template'
import { TimerSwitchOperation } from '../../../things/templates/TimerSwitchOperation'

/** Its timers name the relay twice. */
export const TemperatureHumidySwtichOperation = {
  parse: (action: Params) => TimerSwitchOperation.parse(action, (state) => ({ switch: state, mainSwitch: state })),
}
