import { StatusDeviceCard } from '../../../things/cards/cards'
import { MultipleChannelRowListComponent } from '../../../things/cards/channelRows'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { channelScenes } from '../../../things/kits/scenes'
import { channelSettings } from '../../../things/kits/settings'
import { channelTimers } from '../../../things/kits/timers'
import { PanelPicture } from '../../../things/templates/pictures'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'
import { PanelStatus } from './status'

/** A wall switch with a screen and a thermostat. */
export default deviceType({
  uiid: 133,
  name: 'Switch panel with thermostat',
  page: 'Uiid133_HMISwitch_DetailScreen',
  pageProps: { look: 'glass' },
  protocol: INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL,
  icon: PanelPicture,
  device: { size: 2, mdnsSupport: true },
  list: listItems(
    (thing, navigation) => (
      <StatusDeviceCard {...{ thing, navigation }} getCustomStatusComp={() => <PanelStatus thing={thing} />} />
    ),
    (thing, navigation) => (
      <MultipleChannelRowListComponent
        {...{ thing, navigation }}
        multipleStatus={() => <PanelStatus thing={thing} />}
      />
    ),
  ),
  settings: channelSettings(2),
  features: ['PULSE', 'START_UP', 'LOCAL_CTL', 'LOOP_TIMING', 'BLE_TEMP_HUMIDY_SOURCE'],
  timers: channelTimers,
  scenes: channelScenes,
  more: { isSupportRemoteAppWidget: true },
})
