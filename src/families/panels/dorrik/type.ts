/*
 * Describes the hub with uiid 204 to the app: its protocol, picture, list line, features and
 * scenes. The protocol is imported directly, while `guard` and the scenes sit behind dynamic
 * imports and load only when their functions are called.
 */
import { deviceType } from '../../../things/kits/deviceType'
import { hubItems } from '../../../things/kits/hub/countLine'
import { later } from '../../../things/templates/later'
import { HubPicture } from '../../../things/templates/pictures'
import { nameModesWith } from '../../sensors/security/modesWith'
import { DORRIK_PROTOCOL } from './protocol'

export default deviceType({
  uiid: 204,
  name: 'Home hub',
  page: 'Uiid204_DorrikHub_DetailScreen',
  protocol: DORRIK_PROTOCOL,
  icon: HubPicture,
  device: { isZigbee: true },
  list: hubItems(),
  settings: {
    supportShareSubDevice: true,
    isDorrik: true,
    nameModesWith: nameModesWith(async () => (await import('./guard')).guard),
  },
  features: ['DORRIK_MASK_ROM_SETTING'],
  scenes: later(async () => (await import('./scenes')).hubScenes),
})
