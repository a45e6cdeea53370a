/*
 * Registers the air conditioner with uiid 80 as a device with one switch, taking its list entries,
 * settings, timers and scenes from the shared on/off kits.
 */
import { deviceType } from '../../../things/kits/deviceType'
import { oneChannelItemsWithQuietRow } from '../../../things/kits/lists'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { onOffScenes } from '../../../things/kits/scenes'
import { onOffSettings } from '../../../things/kits/settings'
import { onOffTimers } from '../../../things/kits/timers'
import { AirConditionerPicture } from '../../../things/templates/pictures'
import { AIR_CONDITIONER_PROTOCOL } from './protocol'

/**
 * The page and the settings rows read state through this same protocol class.
 */
export default deviceType({
  uiid: 80,
  name: '空调-default',
  page: 'Uiid80_AirConditioning_DetailScreen',
  protocol: AIR_CONDITIONER_PROTOCOL,
  icon: AirConditionerPicture,
  list: oneChannelItemsWithQuietRow,
  settings: onOffSettings,
  timers: onOffTimers,
  scenes: onOffScenes,
  more: oneSwitch,
})
