import type { ClusterName } from '../../native/matter'
import { MatterClusterIds, MatterDeviceType } from './matterIds'

const {
  NORMAL_CLUSTER_ID,
  BASIC_INFO_CLUSTER_ID,
  ON_OFF_CLUSTER_ID,
  LEVEL_CONTROL_CLUSTER_ID,
  COLOR_CONTROL_CLUSTER_ID,
} = MatterClusterIds
const { aggregator, bridgeNode, extendedColorLight, pluginMatterType } = MatterDeviceType

interface MatterType {
  clusterIds: readonly number[]
  /** Types that it can bring in from behind it. */
  supportSubDeviceTypeIds: readonly string[]
}

export const matterDeviceIdMap: Record<string, MatterType | undefined> = {
  [aggregator]: {
    clusterIds: [NORMAL_CLUSTER_ID, BASIC_INFO_CLUSTER_ID],
    supportSubDeviceTypeIds: [String(pluginMatterType), String(extendedColorLight)],
  },
  [extendedColorLight]: {
    clusterIds: [NORMAL_CLUSTER_ID, ON_OFF_CLUSTER_ID, COLOR_CONTROL_CLUSTER_ID, LEVEL_CONTROL_CLUSTER_ID],
    supportSubDeviceTypeIds: [],
  },
  [pluginMatterType]: { clusterIds: [NORMAL_CLUSTER_ID, ON_OFF_CLUSTER_ID], supportSubDeviceTypeIds: [] },
  [bridgeNode]: { clusterIds: [], supportSubDeviceTypeIds: [] },
}
export const matterClusterIdMap: Record<number, ClusterName> = {
  [NORMAL_CLUSTER_ID]: 'ClusterTypeDescription',
  [BASIC_INFO_CLUSTER_ID]: 'BasicInfoCluster',
  [ON_OFF_CLUSTER_ID]: 'ClusterTypeOnOff',
  [LEVEL_CONTROL_CLUSTER_ID]: 'LevelControlCluster',
  [COLOR_CONTROL_CLUSTER_ID]: 'ColorControlCluster',
}
/** A device of several types is shown as the first of these. */
const priority = [aggregator, extendedColorLight, pluginMatterType].map(String)

/** The clusters that the app uses of a node, and of what may stand behind it. Fails for an unknown type. */
export function getMatterTypeClusterTypes(typeId: number | string): ClusterName[] {
  const getType = (id: number | string): MatterType => {
    const found = matterDeviceIdMap[id]
    if (!found) throw new Error(`no Matter type ${id}`)
    return found
  }
  const own = getType(typeId)
  const ids = [own, ...own.supportSubDeviceTypeIds.map(getType)].flatMap(({ clusterIds }) => clusterIds)
  return [...new Set(ids)].map((id) => matterClusterIdMap[id]!)
}

export const findHigherPriorityDeviceTypeId = (ids: readonly (string | undefined)[]): string | undefined =>
  priority.find((id) => ids.includes(id))

/** The type of a device behind a bridge, over all its endpoints. */
export const getBrigeNodeMatterType = (endpoints: readonly { deviceType: readonly string[] }[]): string | undefined =>
  findHigherPriorityDeviceTypeId(endpoints.flatMap(({ deviceType }) => deviceType))

export const isAggergatorSupportSubDeviceTypeId = (id?: string): boolean =>
  matterDeviceIdMap[aggregator]!.supportSubDeviceTypeIds.includes(id ?? '')
