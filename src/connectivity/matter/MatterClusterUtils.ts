import type { ClusterName, Clusters, NodeId } from '../../native/matter'
import { MatterClusterFeatureMap, MatterClusterIds } from './matterIds'
import { MatterSdkBridge } from './MatterSdkBridge'
import { getMatterTypeClusterTypes } from './MatterTypeUtils'

/** The connected clusters (groups of functions) of a Matter device, by name. */
export type NodeClusters = Map<ClusterName, Clusters[ClusterName]>

/** Connects to the clusters of a Matter device, one after the other, as they share one connection. */
export async function createNodeClusters({
  nodeId,
  matterType,
}: {
  nodeId: NodeId
  matterType: number | string
}): Promise<NodeClusters> {
  const clusters: NodeClusters = new Map()
  for (const type of getMatterTypeClusterTypes(matterType))
    clusters.set(type, await MatterSdkBridge.createClusterAndConnectAndKeepAlive(type, nodeId))
  return clusters
}

export const numberToBinary = (value: number): string => (value < 0 ? '' : value.toString(2))

type Feature = { feature: string }
/** The colour features of a light, by its feature map. No page uses it. */
export const getClusterAttributeListByFeatureValue = (clusterId: number, value: number): Feature[] => {
  if (clusterId !== MatterClusterIds.COLOR_CONTROL_CLUSTER_ID) return []
  const bits = [...numberToBinary(value)].reverse()
  return MatterClusterFeatureMap[clusterId]!.filter((_, index) => bits[index] === '1')
}
/** Whether a list of features has this one. No page uses it. */
export const hasClusterFeatureAttribute = (features: readonly Feature[], feature: string): boolean =>
  features.some((one) => one.feature === feature)
