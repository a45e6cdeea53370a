import { MatterDeviceType } from '../../../connectivity/matter/matterIds'
import { hubState } from '../../../things/kits/hub/hubState'
import { matterNode } from '../../../things/kits/matter/matterNode'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'

/** A bridge that brings another maker's devices to Matter; each device is an endpoint of the bridge. */
export class MATTER_BRIDGE_PROTOCOL extends matterNode(hubState(PROTOCOL)) {
  get matterType(): number | string {
    return this.params['matterType'] ?? MatterDeviceType.aggregator
  }
}
