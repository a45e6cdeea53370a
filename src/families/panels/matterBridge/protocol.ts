import { MatterDeviceType } from '../../../connectivity/matter/matterIds'
import { hubState } from '../../../things/kits/hub/hubState'
import { matterNode } from '../../../things/kits/matter/matterNode'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'

/** Brings another maker's devices to Matter; each is an endpoint of it. */
export class MATTER_BRIDGE_PROTOCOL extends matterNode(hubState(PROTOCOL)) {
  get matterType(): number | string {
    return this.params['matterType'] ?? MatterDeviceType.aggregator
  }
}
