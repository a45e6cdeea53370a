/*
 * Builds a screen around the `clear_pair_code` command, which is undefined for a thing without
 * this protocol.
 */
import { clearRemotesScreen } from '../../../../things/kits/advertising/clearRemotesScreen'
import { stateOf } from '../../../../things/protocol/stateOf'
import { BLUETOOTH_FAN_LIGHT_PROTOCOL } from './BLUETOOTH_LIGHT_PROTOCOL'

export default clearRemotesScreen((thing) =>
  stateOf(thing, BLUETOOTH_FAN_LIGHT_PROTOCOL)?.getCommandCode('clear_pair_code'),
)
