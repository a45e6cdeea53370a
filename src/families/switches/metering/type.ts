/*
 * Describes the meter with uiid 130 as a switch type of four channels, with the ammeter page,
 * cycles and one hub row component for channels.
 */
import { channelsInHub } from '../../../things/kits/lists'
import { MeterPicture } from '../../../things/templates/pictures'
import { switchType, withCycles } from '../switchType'
import { AMMETER_MULTIPLE_CHANNEL_PROTOCOL } from './AMMETER_MULTIPLE_CHANNEL_PROTOCOL'

export default switchType({
  uiid: 130,
  name: 'Meter with 4 channels',
  size: 4,
  page: 'AmmeterMultipleChannel_DetailScreen',
  protocol: AMMETER_MULTIPLE_CHANNEL_PROTOCOL,
  icon: MeterPicture,
  features: withCycles,
  more: channelsInHub,
})
