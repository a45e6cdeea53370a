import type { Thing } from '../../../things/model/Thing'

/** What a hub does in its Zigbee network: it leads the network, or extends that of another hub. */
export const zigbeeRoles = [
  { id: 'coordinator', name: 'ZIGBEE_AS_HUB', description: 'ZIGBEE_AS_HUB_DESC' },
  { id: 'router', name: 'ZIGBEE_AS_ROUTER', description: 'ZIGBEE_AS_ROUTER_DESC' },
] as const

export const findZigbeeRole = ({ protocol }: Thing): (typeof zigbeeRoles)[number] =>
  zigbeeRoles.find(({ id }) => id === protocol.getReported('zigbeeNetworkRole')) ?? zigbeeRoles[0]
