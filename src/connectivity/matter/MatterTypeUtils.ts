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

type TypeId = (typeof MatterDeviceType)[keyof typeof MatterDeviceType]
/** The device types that the app knows. `bridgeNode` is left out, as it only means that a device is behind a bridge. */
export type MatterKind = Exclude<TypeId, typeof bridgeNode>
export const matterKinds: readonly MatterKind[] = Object.values(MatterDeviceType).filter((id) => id !== bridgeNode)
export const isMatterKind = (id: number): id is MatterKind => matterKinds.some((kind) => kind === id)

/** The native module's names of the clusters. */
export const matterClusterIdMap = {
  [NORMAL_CLUSTER_ID]: 'ClusterTypeDescription',
  [BASIC_INFO_CLUSTER_ID]: 'BasicInfoCluster',
  [ON_OFF_CLUSTER_ID]: 'ClusterTypeOnOff',
  [LEVEL_CONTROL_CLUSTER_ID]: 'LevelControlCluster',
  [COLOR_CONTROL_CLUSTER_ID]: 'ColorControlCluster',
} as const satisfies Record<number, ClusterName>

interface MatterType {
  clusterIds: readonly (keyof typeof matterClusterIdMap)[]
  /** Types that may be behind a device of this type. */
  supportSubDeviceTypeIds: readonly string[]
}
const types: Record<TypeId, MatterType> = {
  [aggregator]: {
    clusterIds: [NORMAL_CLUSTER_ID, BASIC_INFO_CLUSTER_ID],
    supportSubDeviceTypeIds: matterKinds.filter((kind) => kind !== aggregator).map(String),
  },
  [extendedColorLight]: {
    clusterIds: [NORMAL_CLUSTER_ID, ON_OFF_CLUSTER_ID, COLOR_CONTROL_CLUSTER_ID, LEVEL_CONTROL_CLUSTER_ID],
    supportSubDeviceTypeIds: [],
  },
  [pluginMatterType]: { clusterIds: [NORMAL_CLUSTER_ID, ON_OFF_CLUSTER_ID], supportSubDeviceTypeIds: [] },
  [bridgeNode]: { clusterIds: [], supportSubDeviceTypeIds: [] },
}
/** The device types by id; undefined for an unknown one. */
export const matterDeviceIdMap: Record<string, MatterType | undefined> = types

/** The clusters that the app uses of a device type, and of devices behind it. Fails for an unknown type. */
export function getMatterTypeClusterTypes(typeId: number | string): ClusterName[] {
  const getType = (id: number | string): MatterType => {
    const found = matterDeviceIdMap[id]
    if (!found) throw new Error(`no Matter type ${id}`)
    return found
  }
  const own = getType(typeId)
  const ids = [own, ...own.supportSubDeviceTypeIds.map(getType)].flatMap(({ clusterIds }) => clusterIds)
  return [...new Set(ids)].map((id) => matterClusterIdMap[id])
}

/** All device types, the most capable first. */
const priority = matterKinds
  .map(String)
  .sort((a, b) => getMatterTypeClusterTypes(b).length - getMatterTypeClusterTypes(a).length)
/** The type as which a device with several types is shown: the most capable one. */
export const findHigherPriorityDeviceTypeId = (ids: readonly (string | undefined)[]): string | undefined =>
  priority.find((id) => ids.includes(id))

/** The type of a device behind a bridge, over all its endpoints. */
export const getBrigeNodeMatterType = (endpoints: readonly { deviceType: readonly string[] }[]): string | undefined =>
  findHigherPriorityDeviceTypeId(endpoints.flatMap(({ deviceType }) => deviceType))

/** Whether the app supports devices of this type behind a bridge. */
export const isAggergatorSupportSubDeviceTypeId = (id?: string): boolean =>
  types[aggregator].supportSubDeviceTypeIds.includes(id ?? '')
