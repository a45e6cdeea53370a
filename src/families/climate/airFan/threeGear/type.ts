/*
 * Ties the protocol, page, list items, timers and scenes of this fan into one device type. The
 * scenes are loaded only when needed and are given the key `fan`, the same parameter that the
 * protocol and the timers write.
 */
import { deviceType } from '../../../../things/kits/deviceType'
import { oneChannelItemsWithQuietRow } from '../../../../things/kits/lists'
import { oneSwitch } from '../../../../things/kits/onWidgets'
import { later } from '../../../../things/templates/later'
import { FanPicture } from '../../../../things/templates/pictures/lights'
import { THREE_GEAR_FAN_PROTOCOL } from './protocol'
import { threeGearTimers } from './timers'

export default deviceType({
  uiid: 17,
  name: '三档摇头智能风扇-default',
  page: 'Uiid17_Fan_DetailScreen',
  protocol: THREE_GEAR_FAN_PROTOCOL,
  icon: FanPicture,
  list: oneChannelItemsWithQuietRow,
  features: ['S_LED'],
  timers: threeGearTimers,
  scenes: later(async () => (await import('../../../../things/kits/sceneKinds')).onOff('fan')),
  more: oneSwitch,
  printName: 'uiid_17_template',
})
