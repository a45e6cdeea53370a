import { later } from '../../../things/templates/later'
import { lightTimers } from '../shared/lightActions'
import { lightType } from '../shared/lightType'
import { partnerForms } from './forms'
import { LAN_FIVE_COLOR_BULB_PROTOCOL } from './LAN_FIVE_COLOR_BULB_PROTOCOL'

/** A bulb that is reached on the local network, over the cloud, or by Bluetooth advertisements. */
export default lightType({
  uiid: 104,
  name: 'Colour bulb that dances to music',
  page: 'Uiid104_Light_DetailScreen',
  pageProps: { blueControlTip: true },
  protocol: LAN_FIVE_COLOR_BULB_PROTOCOL,
  device: { wave: ['mdns', 'wifi'], mdnsSupport: true },
  settings: { deviceInnerLockScreen: 'DeviceInnerLockScreen' },
  timers: lightTimers(partnerForms, { startOperation: undefined, endOperation: undefined }),
  scenes: later(async () => (await import('./scenes')).partnerTasks),
  features: ['LOCAL_CTL'],
})
