import { oneChannelItemsWithQuietRow } from '../../../things/kits/lists'
import { deviceType } from '../../../things/kits/deviceType'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import { HubPicture } from '../../../things/templates/pictures'

/** Connects Zigbee devices. */
export default deviceType({
  uiid: 96,
  name: 'Zigbee hub',
  printName: 'uiid_96_template',
  page: 'Uiid96_ZigbeeMainDevice_DetailScreen',
  protocol: PROTOCOL,
  icon: HubPicture,
  device: { isZigbee: true },
  list: oneChannelItemsWithQuietRow,
  settings: { supportShareSubDevice: true, wxControlAbility: true },
})
