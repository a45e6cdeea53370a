import { deviceType } from '../../../things/kits/deviceType'
import { oneChannelItems } from '../../../things/kits/lists'
import { onOffRecords } from '../../../things/kits/settings'
import { onOffTimers } from '../../../things/kits/timers'
import { APPLIANCE_PROTOCOL } from '../../../things/kits/appliance/APPLIANCE_PROTOCOL'
import { AirCleanerPicture } from '../appliance/pictures'

export class AIR_CLEANER_46_PROTOCOL extends APPLIANCE_PROTOCOL {}

export default deviceType({
  uiid: 46,
  name: '智能空气净化器-default',
  page: 'Uiid46_AirCleaner_DetailScreen',
  protocol: AIR_CLEANER_46_PROTOCOL,
  icon: AirCleanerPicture,
  list: oneChannelItems,
  settings: {
    wxControlAbility: true,
    inchingScreen: 'SingleInchingScreen',
    powerOnOffScreen: 'SingleDevicePowerOnScreen',
    operateRecordTemplate: onOffRecords,
  },
  timers: onOffTimers,
})
