import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { MIRAVO_PRO_PROTOCOL, ZigbeeMode } from './protocol'

/** Whether the panel only forwards to another Zigbee hub. It has no Zigbee devices of its own then. */
export const isRouter = (panel: Thing): boolean =>
  DeviceFunctionCreator.isSupportZigbeeMode(panel) &&
  stateOf(panel, MIRAVO_PRO_PROTOCOL)?.zigbeeNetworkRole === ZigbeeMode.ROUTER
