import { TRIGGER_MODE_SWITCH_PROTOCOL } from '../../../things/kits/advertising/TRIGGER_MODE_SWITCH_PROTOCOL'
import { oneOfChannels, switchType, withCycles } from '../switchType'

const protocol = TRIGGER_MODE_SWITCH_PROTOCOL
const features = [...withCycles, 'AUTO_UPDATE_OTA'] as const
const several = { page: 'AdvertisingMultipleChannel_DetailScreen', protocol, features } as const

/** Switches that also hear Bluetooth advertisements, and learn remotes. */
export default [
  switchType({
    ...oneOfChannels,
    uiid: 138,
    name: 'Switch with remotes',
    page: 'AdvertisingSingleChannel_DetailScreen',
    protocol,
    features,
  }),
  switchType({ uiid: 139, name: 'Switch with remotes, 2 channels', size: 2, ...several }),
  switchType({ uiid: 140, name: 'Switch with remotes, 3 channels', size: 3, ...several }),
  switchType({ uiid: 141, name: 'Switch with remotes, 4 channels', size: 4, ...several }),
]
