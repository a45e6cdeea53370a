import { choiceScreen } from '../../../things/settings/choiceScreen'
import { findZigbeeRole, zigbeeRoles } from './zigbeeRoles'

/** Chooses whether a device is a hub with its own devices, or a router that passes on the messages of another hub. */
export default choiceScreen({
  title: 'ZIGBEE_MODE_SWITCH',
  choices: zigbeeRoles,
  picked: (thing) => findZigbeeRole(thing).id,
  toParams: (zigbeeNetworkRole) => ({ zigbeeNetworkRole }),
  question: { title: 'ZIGBEE_MODE_QUESTION', desc: 'ZIGBEE_MODE_PRICE' },
})
