/*
 * Describes the water heater with `uiid` 175 by joining its own protocol and picture to shared
 * on/off kits for records, timers and the switch. The scene operation is imported inside the
 * function given to `later`, so this module doesn't load it until that function runs.
 */
import { deviceType } from '../../../things/kits/deviceType'
import { onOffRecords } from '../../../things/kits/settings'
import { onOffTimers } from '../../../things/kits/timers'
import { later } from '../../../things/templates/later'
import { mideaItems } from '../../../things/kits/appliance/mideaItems'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { WaterHeaterPicture } from '../appliance/pictures'
import { MIDEA_WATER_HEATER_PROTOCOL } from './protocol'

export default deviceType({
  uiid: 175,
  name: '美的热水器-default',
  page: 'Uiid175_WaterHeater_DetailScreen',
  protocol: MIDEA_WATER_HEATER_PROTOCOL,
  icon: WaterHeaterPicture,
  list: mideaItems,
  device: { mdnsSupport: true },
  settings: { operateRecordTemplate: onOffRecords },
  features: ['SUPPORT_SEND_UIACTIVE'],
  timers: onOffTimers,
  scenes: later(async () => {
    const { OnOffSceneOperation } = await import('../../../things/kits/channelSwitch/OnOffSceneOperation')
    // The key comes from the operation's own constant, so the two can't drift apart.
    return { taskOperations: { [OnOffSceneOperation.ACTION_POWER_KEY]: OnOffSceneOperation } }
  }),
  more: oneSwitch,
})
