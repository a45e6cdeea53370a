import { deviceType } from '../../../things/kits/deviceType'
import { hubItems } from '../../../things/kits/hub/countLine'
import { later } from '../../../things/templates/later'
import { HubPicture } from '../../../things/templates/pictures'
import { nameModesWith } from './modesWith'
import { ZIGBEE_SECURITY_HUB_PROTOCOL } from './protocol'

/** A hub that connects sensors and guards the home with them. */
export default deviceType({
  uiid: 168,
  name: 'Zigbee security hub',
  page: 'Uiid168_ZigbeeSecurityHub_DetailScreen',
  protocol: ZIGBEE_SECURITY_HUB_PROTOCOL,
  icon: HubPicture,
  device: { isZigbee: true, mdnsSupport: true },
  list: hubItems(),
  features: ['ZIGBEE_SCAN_CODE_ADD_DEVICE'],
  settings: {
    supportShareSubDevice: true,
    intellSecuritySettingsScreen: 'intellSecuritySettingsScreen',
    intellSecurityLogsScreen: 'intellSecurityLogsScreen',
    nameModesWith: nameModesWith(async () => (await import('./cloudModes')).cloudGuard),
  },
  scenes: later(async () => (await import('./scenes')).securityScenes),
})
