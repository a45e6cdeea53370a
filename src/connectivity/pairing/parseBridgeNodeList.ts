/*
 * Turns the flat endpoint list of a bridge into one entry per supported device. An endpoint marked
 * as bridged either has a further type of its own, or the node is asked for its parts, which are
 * then looked up in the same list. The device's type is worked out from the endpoints found this
 * way.
 */
import type { NodeId } from '../../native/matter'
import { MatterDeviceType } from '../matter/matterIds'
import type { EndpointInfo } from '../matter/MatterPairUtils'
import { MatterSdkBridge } from '../matter/MatterSdkBridge'
import { getBrigeNodeMatterType, isAggergatorSupportSubDeviceTypeId } from '../matter/MatterTypeUtils'

/** One device behind a bridge. */
export interface BridgedDevice {
  /** The number of the bridge's endpoint that stands for the device. */
  endpointValue: number
  /**
   * The device's own endpoint without the bridged type, or the endpoints of its parts.
   */
  endpointList: EndpointInfo[]
  deviceType: number
}
const bridged = String(MatterDeviceType.bridgeNode)

/** The devices behind a bridge whose types the app knows. */
export async function parseBridgeNodeList(
  nodeId: NodeId,
  endpoints: readonly EndpointInfo[],
): Promise<BridgedDevice[]> {
  const node = await MatterSdkBridge.createClusterAndConnect('ClusterTypeDescription', nodeId)
  const devices: BridgedDevice[] = []
  for (const endpoint of endpoints.filter(({ deviceType }) => deviceType.includes(bridged))) {
    const { endpointValue } = endpoint
    const deviceType = endpoint.deviceType.filter((type) => type !== bridged)
    const isAlone = deviceType.length > 0
    // Requests run one after another, and a failed one rejects the whole call instead of giving a
    // shorter list.
    const parts = isAlone ? [] : await node.getEndpointListByEndpointId(endpointValue)
    // Both sides are compared as numbers, so 5 and '5' match.
    const endpointList = isAlone
      ? [{ ...endpoint, deviceType }]
      : endpoints.filter((one) => parts.map(Number).includes(Number(one.endpointValue)))
    const type = getBrigeNodeMatterType(endpointList)
    if (isAggergatorSupportSubDeviceTypeId(type))
      devices.push({ endpointValue, endpointList, deviceType: Number(type) })
  }
  return devices
}
