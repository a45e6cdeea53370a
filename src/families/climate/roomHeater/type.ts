/*
 * Describes devices with uiid 178 by joining the heater's protocol with its picture, list items,
 * operation records and switch.
 */
import { deviceType } from '../../../things/kits/deviceType'
import { onOffRecords } from '../../../things/kits/settings'
import { HeaterPicture } from '../../../things/templates/pictures'
import { mideaItems } from '../../../things/kits/appliance/mideaItems'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { MIDEA_MIDEA_HEATER_PROTOCOL } from './protocol'

/**
 * The page is given by its screen name, not as a component, so the string must match the
 * registered name.
 */
export default deviceType({
  uiid: 178,
  name: '美的电暖器-default',
  page: 'Uiid178_Midea_Heater_DetailScreen',
  protocol: MIDEA_MIDEA_HEATER_PROTOCOL,
  icon: HeaterPicture,
  list: mideaItems,
  device: { mdnsSupport: true },
  settings: { operateRecordTemplate: onOffRecords },
  features: ['SUPPORT_SEND_UIACTIVE'],
  more: oneSwitch,
})
