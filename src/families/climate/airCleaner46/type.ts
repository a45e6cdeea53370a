import { deviceType } from '../../../things/kits/deviceType'
import { oneChannelItems } from '../../../things/kits/lists'
import { onOffSettings } from '../../../things/kits/settings'
import { onOffTimers } from '../../../things/kits/timers'
import { SWITCHED_PROTOCOL } from '../../../things/kits/SWITCHED_PROTOCOL'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { AirCleanerPicture } from '../appliance/pictures'

/** The state of an air cleaner that can only be turned on and off, as any `SWITCHED_PROTOCOL` can. */
export class AIR_CLEANER_46_PROTOCOL extends SWITCHED_PROTOCOL {}

export default deviceType({
  uiid: 46,
  name: '智能空气净化器-default',
  page: 'Uiid46_AirCleaner_DetailScreen',
  protocol: AIR_CLEANER_46_PROTOCOL,
  icon: AirCleanerPicture,
  list: oneChannelItems,
  settings: onOffSettings,
  timers: onOffTimers,
  more: oneSwitch,
})
