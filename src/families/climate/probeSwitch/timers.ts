import type { Params } from '../../../things/templates/template'
import { TimerSwitchOperation } from '../../../things/templates/TimerSwitchOperation'

/** What a timer does with this switch. The device needs the state under two keys. */
export const TemperatureHumidySwtichOperation = {
  parse: (action: Params) => TimerSwitchOperation.parse(action, (state) => ({ switch: state, mainSwitch: state })),
}
