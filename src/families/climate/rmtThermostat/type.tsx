import { deviceType } from '../../../things/kits/deviceType'
import { oneChannelItems } from '../../../things/kits/lists'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { onOffSettings } from '../../../things/kits/settings'
import { stateTimers } from '../../../things/kits/timers'
import { ThermostatPicture } from '../../../things/templates/pictures'
import { RMT_THERMOSTAT_PROTOCOL } from './protocol'

/** A thermostat on the wall with a program for the week. */
export default deviceType({
  uiid: 26,
  name: '瑞米特温控器-default',
  page: 'Uiid26_RmtThermostat_DetailScreen',
  protocol: RMT_THERMOSTAT_PROTOCOL,
  icon: ThermostatPicture,
  list: oneChannelItems,
  settings: onOffSettings,
  timers: stateTimers,
  more: oneSwitch,
})
