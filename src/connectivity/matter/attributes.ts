/*
 * Works out which attributes a Matter node is asked to report, using only the device records the
 * app already holds. `getAttributes` takes the node's own list first and, for an aggregator, adds
 * the list of each record that `isBehind` accepts. What a record contributes depends on its
 * `matterType`, and the endpoints come from optional getters on its `protocol`: a getter that is
 * missing adds nothing. No state is kept here, so a changed list of devices needs a new call.
 */
import type { MatterAttribute } from '../../native/matter'
import type { Device } from '../device'
import { MatterClusterIds as ids, MatterDeviceType } from './matterIds'
import { isMatterKind } from './MatterTypeUtils'

type State = Device['protocol']
type Endpoints = ReturnType<NonNullable<State['getOnOffEndpointInfo']>>

/** Names one attribute at each of these endpoints, which are the parts of a Matter device. */
const onEachEndpoint = (clusterId: number, attributeId: number, endpoints: Endpoints = []): MatterAttribute[] =>
  endpoints.map(({ endpointValue }) => ({ endpointId: endpointValue, clusterId, attributeId }))

function getColorAttributes(protocol: State): MatterAttribute[] {
  const attributes = [
    ...(protocol.isSupportHSColorControl?.()
      ? [ids.COLOR_ATTRIBUTE_CURRENT_HUE, ids.COLOR_ATTRIBUTE_CURRENT_SATURATIO]
      : []),
    ...(protocol.isSupportXYColorControl?.() ? [ids.COLOR_ATTRIBUTE_CURRENT_X, ids.COLOR_ATTRIBUTE_CURRENT_Y] : []),
    ...(protocol.isSupportCTColorControl?.() ? [ids.COLOR_ATTRIBUTE_TEMPERATURE_ID] : []),
    ids.COLOR_ATTRIBUTE_COLOR_MODE_ID,
  ]
  // All attributes of one endpoint come before those of the next.
  return (protocol.getColorEndpointInfo?.() ?? []).flatMap((endpoint) =>
    attributes.flatMap((attribute) => onEachEndpoint(ids.COLOR_CONTROL_CLUSTER_ID, attribute, [endpoint])),
  )
}

function getOwnAttributes(thing: Device): MatterAttribute[] {
  const { protocol } = thing
  const onOff = () => onEachEndpoint(ids.ON_OFF_CLUSTER_ID, ids.ONOFF_ATTRIBUTE_ID, protocol.getOnOffEndpointInfo?.())
  const type = Number(protocol.matterType)
  if (!isMatterKind(type)) return []
  // There is no default: a further kind let through by `isMatterKind` needs its own case here.
  switch (type) {
    case MatterDeviceType.aggregator:
      return onEachEndpoint(ids.NORMAL_CLUSTER_ID, ids.PARTS_LIST_ATTRIBUTE_ID, [{ endpointValue: '0' }])
    case MatterDeviceType.pluginMatterType:
      return onOff()
    case MatterDeviceType.extendedColorLight:
      return [
        ...onOff(),
        ...onEachEndpoint(ids.LEVEL_CONTROL_CLUSTER_ID, ids.LEVEL_ATTRIBUTE_ID, protocol.getLevelEndpointInfo?.()),
        ...getColorAttributes(protocol),
      ]
  }
}

/** The device that is the Matter node itself, not one behind it. */
export const findNode = (nodeId: string, things: readonly Device[]): Device | undefined =>
  things.find(({ protocol }) => protocol.matterNodeId === nodeId && !protocol.parentid)

/** Whether a device is behind this Matter bridge. */
export const isBehind = (bridge: Device, thing: Device): boolean => {
  const { parentid, matterNodeId } = thing.protocol
  // Both ids must match: a record with this parent but node id 8 isn't behind a bridge whose node
  // id is 7.
  return parentid === bridge.deviceid && matterNodeId === bridge.protocol.matterNodeId
}

/** The attributes that a node should report, about itself and the devices behind it. */
export function getAttributes(node: Device, things: readonly Device[]): MatterAttribute[] {
  // Other kinds of node get an empty list, even if records name them as parent.
  const behind =
    Number(node.protocol.matterType) === MatterDeviceType.aggregator
      ? things.filter((thing) => isBehind(node, thing))
      : []
  return [
    ...getOwnAttributes(node),
    ...behind.flatMap((thing) => [
      ...onEachEndpoint(ids.BASIC_INFO_CLUSTER_ID, ids.REACHABLE_ATTRIBUTE_ID, [
        { endpointValue: thing.params['subDeviceEndpointValue'] },
      ]),
      ...getOwnAttributes(thing),
    ]),
  ]
}
