/*
 * Joins the protocol, picture, list items, settings and switch of the device type with uiid 176 in
 * one definition. The detail page is given by its name, a string, so nothing here imports it.
 */
import { mideaItems } from '../../../things/kits/appliance/mideaItems'
import { deviceType } from '../../../things/kits/deviceType'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { onOffRecords } from '../../../things/kits/settings'
import { WasherPicture } from '../pictures'
import { MIDEA_WASHING_MACHINE_PROTOCOL } from './protocol'

export default deviceType({
  uiid: 176,
  name: 'Washing machine',
  page: 'Uiid176_Washing_Machine_DetailScreen',
  protocol: MIDEA_WASHING_MACHINE_PROTOCOL,
  icon: WasherPicture,
  list: mideaItems,
  device: { mdnsSupport: true },
  settings: { operateRecordTemplate: onOffRecords },
  features: ['PUSH_NOTIFY', 'SUPPORT_SEND_UIACTIVE'],
  more: oneSwitch,
})
