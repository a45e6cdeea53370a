import { choiceScreen } from '../../../things/settings/choiceScreen'
import { findZigbeeRole, zigbeeRoles } from './zigbeeRoles'

/** A hub has devices of its own; a router only passes on what another hub and its devices say. */
export default choiceScreen({
  title: 'ZIGBEE_MODE_SWITCH',
  choices: zigbeeRoles,
  picked: (thing) => findZigbeeRole(thing).id,
  toParams: (zigbeeNetworkRole) => ({ zigbeeNetworkRole }),
  question: { title: 'ZIGBEE_MODE_QUESTION', desc: 'ZIGBEE_MODE_PRICE' },
})
