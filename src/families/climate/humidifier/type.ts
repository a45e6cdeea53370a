/*
 * Registers the humidifier as a device type by joining its protocol, page, picture and scenes with
 * the shared parts for devices with one switch.
 */
import { deviceType } from '../../../things/kits/deviceType'
import { oneChannelItems } from '../../../things/kits/lists'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { onOffSettings } from '../../../things/kits/settings'
import { onOffTimers } from '../../../things/kits/timers'
import { reuse } from '../../../things/templates/creators'
import { later } from '../../../things/templates/later'
import { HumidifierPicture } from '../../../things/templates/pictures'
import { HUMIDIFIER_PROTOCOL, RANGE_MAX_VALUE, RANGE_MIN_VALUE } from './protocol'

/**
 * `page` has to equal the route's key in the family's `module.ts`, or the page isn't found. The
 * scenes are imported inside a function, so their code stays out of this module's own imports.
 */
export default deviceType({
  uiid: 19,
  name: '加湿器-default',
  page: 'Uiid19_Humidifier_DetailScreen',
  protocol: { creator: reuse(HUMIDIFIER_PROTOCOL), minValue: RANGE_MIN_VALUE, maxValue: RANGE_MAX_VALUE },
  icon: HumidifierPicture,
  list: oneChannelItems,
  settings: onOffSettings,
  timers: onOffTimers,
  scenes: later(async () => (await import('./scenes')).humidifierScenes),
  more: oneSwitch,
})
