import type { ClusterName, NodeId } from '../../native/matter'
import { isAttested } from './attestation'
import { logMatter } from './MatterControlManager'
import { MatterControllerCertManager } from './MatterControllerCertManager'
import { MatterClusterIds } from './matterIds'
import { MatterLocalStore, type ProductInfo } from './MatterLocalStore'
import { MatterSdkBridge } from './MatterSdkBridge'
import { MatterServerApi } from './MatterServerApi'
import { isMatterKind, matterDeviceIdMap } from './MatterTypeUtils'

interface NodeInfo {
  nodeid: NodeId
  fabricId: string
}
/** What a light's cluster supports: its features, or a range of values. */
interface ClusterDetail {
  id: number
  feature?: number
  min?: number
  max?: number
  /** How the light sets its colour now: 0 by hue, 1 by x and y, 2 by colour temperature. */
  mode?: number
}
/** One endpoint of a Matter device, with its types and clusters. */
export interface EndpointInfo {
  endpointValue: number
  deviceType: string[]
  serverClusterList: number[]
  clientClusterList: number[]
  serverClusterListDetail?: ClusterDetail[]
  clientClusterListDetail?: ClusterDetail[]
}

const { LEVEL_CONTROL_CLUSTER_ID, COLOR_CONTROL_CLUSTER_ID } = MatterClusterIds
const maxTries = 3
/** Every bit of the colour cluster's feature map. */
const allColorFeatures = 31
const log = (...values: unknown[]): void => logMatter('MatterPairUtils', ...values)

/** Device types of the hubs that connect Matter devices to the cloud. */
export const MatterSupportHubList: readonly number[] = [195, 219, 228, 223]
export const isMatterSupportHub = (uiid: number): boolean => MatterSupportHubList.includes(uiid)

/** Loads what is needed to add a Matter device: the app's certificates and the list of trusted makers. */
export const prepareMatterControllerFunc = async (): Promise<boolean> =>
  (await MatterControllerCertManager.getInstance().prepare()) && prepareMatterPAAFunc()

/** Loads the list of trusted makers, if the phone doesn't have it yet. */
export async function prepareMatterPAAFunc(force = false): Promise<boolean> {
  const store = MatterLocalStore.getInstance()
  if (!force && store.getMatterDCLPAAList().length) return true
  const list = await MatterServerApi.getDCLMatterCertificates()
  if (list) await store.setMatterDCLPPAList(list)
  return Boolean(list)
}

/** Whether a device's certificates lead to a trusted maker. The values come with the event MatterAttestation. */
export const verifyPaaList = (paiAkid: string, { pai, dac }: { pai: string; dac: string }): boolean =>
  isAttested(MatterLocalStore.getInstance().getMatterDCLPAAList(), { paiAkid, pai, dac })

/** Reads a value with several tries, as devices that were just added don't always answer. */
async function keepReading<T>(name: string, read: () => Promise<T>): Promise<T> {
  let failure: unknown = new Error(`${name}: no value`)
  for (let left = maxTries; left > 0; left--)
    try {
      const value = await read()
      if (value !== undefined && value !== null) return value
      break
    } catch (error) {
      log(name, error)
      failure = error
    }
  throw failure
}

const isLight = (typeId: number | string): boolean =>
  Boolean(matterDeviceIdMap[typeId]?.clusterIds.includes(LEVEL_CONTROL_CLUSTER_ID))

/** Reads what a light can do: its range of brightness, colours and white tones. */
async function readLightDetails(nodeid: NodeId, endpoint: number, clusters: number[]): Promise<ClusterDetail[]> {
  const connect = <C extends ClusterName>(type: C) => MatterSdkBridge.createClusterAndConnect(type, nodeid)
  const details: ClusterDetail[] = []
  if (clusters.includes(LEVEL_CONTROL_CLUSTER_ID)) {
    const level = await connect('LevelControlCluster')
    const feature = await level.getFeatureMap(endpoint)
    const [min, max] = [await level.getMinLevel(endpoint), await level.getMaxLevel(endpoint)]
    details.push({ id: LEVEL_CONTROL_CLUSTER_ID, feature, min, max })
  }
  if (clusters.includes(COLOR_CONTROL_CLUSTER_ID)) {
    const color = await connect('ColorControlCluster')
    const feature = await color.getFeatureMap(endpoint)
    const [min, max] = [await color.getCTPhyMin(endpoint), await color.getCTPhyMax(endpoint)]
    details.push({ id: COLOR_CONTROL_CLUSTER_ID, feature, min, max, mode: await color.getCurrentColorMode(endpoint) })
  }
  return details
}

/** The endpoints of a Matter device with their clusters and types. Undefined if they can't be read. */
export async function getMatterEndpointList({ nodeid }: Pick<NodeInfo, 'nodeid'>): Promise<EndpointInfo[] | undefined> {
  try {
    const node = await MatterSdkBridge.createClusterAndConnect('ClusterTypeDescription', nodeid)
    const endpoints: EndpointInfo[] = []
    for (const endpointValue of await node.getEndpointList()) {
      const serverClusterList = await keepReading('servers', () => node.getServerClusterList(endpointValue))
      const clientClusterList = await keepReading('clients', () => node.getClientClusterList(endpointValue))
      const deviceType = await keepReading('types', () => node.getDeviceTypeList(endpointValue))
      const endpoint: EndpointInfo = { endpointValue, deviceType, serverClusterList, clientClusterList }
      if (deviceType.some(isLight)) {
        endpoint.serverClusterListDetail = await readLightDetails(nodeid, endpointValue, serverClusterList)
        endpoint.clientClusterListDetail = []
      }
      endpoints.push(endpoint)
    }
    return endpoints
  } catch (error) {
    log('no endpoints', error)
    return undefined
  }
}

/** Reads the endpoints of a device, if the app supports its type. */
export const matterMatterEndpointListCheck = async (product: ProductInfo, node: NodeInfo) =>
  isMatterKind(product.deviceTypeId) ? getMatterEndpointList(node) : undefined

function getLightParams(endpoints: readonly EndpointInfo[]) {
  const details = endpoints.flatMap(({ serverClusterListDetail = [] }) => serverClusterListDetail)
  const level = details.findLast(({ id }) => id === LEVEL_CONTROL_CLUSTER_ID)
  const color = details.findLast(({ id }) => id === COLOR_CONTROL_CLUSTER_ID)
  return {
    ...(color && {
      colorMode: color.mode ?? 0,
      colorTempPhysicalMinMireds: color.min ?? 0,
      colorTempPhysicalMaxMireds: color.max ?? 0,
      colorControlClusterFeatures: color.feature ?? allColorFeatures,
    }),
    ...(level && { minLevel: level.min ?? 0, maxLevel: level.max ?? 0 }),
  }
}

/** The params with which a new Matter device is registered in the cloud. Undefined for unknown types. */
export function getInitCutomMatterParams(model: ProductInfo, node: NodeInfo, endpointList: EndpointInfo[]) {
  if (!isMatterKind(model.deviceTypeId)) return undefined
  const params = { model, endpointList, matterFabricId: node.fabricId, matterNodeId: node.nodeid }
  return isLight(model.deviceTypeId) ? { ...params, ...getLightParams(endpointList) } : params
}
