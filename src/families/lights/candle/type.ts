/*
 * Registers the candle, uiid 129, as a device type with its protocol, page, icon, list and timers.
 */
import { oneChannelItemsWithQuietRow } from '../../../things/kits/lists'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { onOffTimers } from '../../../things/kits/timers'
import { deviceType } from '../../../things/kits/deviceType'
import { lamps } from '../shared/lamps'
import { readLight } from '../shared/LightState'
import { CANDLE_LIGHT_PROTOCOL } from './CANDLE_LIGHT_PROTOCOL'

/**
 * getLight comes after the spread of oneSwitch, so it would replace a field of that name there.
 */
export default deviceType({
  uiid: 129,
  name: '蜡烛灯-default',
  page: 'Uiid129_CandleLight_DetailScreen',
  protocol: CANDLE_LIGHT_PROTOCOL,
  icon: lamps.candle,
  list: oneChannelItemsWithQuietRow,
  timers: onOffTimers,
  more: { ...oneSwitch, getLight: ({ protocol }) => readLight(protocol) },
})
