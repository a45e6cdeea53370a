import { runInAction } from 'mobx'
import { commandTimeout, distrustTime, maxResubscribeDelay, resubscribeDelay } from '../../core/config/matter'
import { LogUtil } from '../../core/log/LogUtil'
import { CommonUtils, isTimeout } from '../../core/util/CommonUtils'
import type { ClusterName, NodeId } from '../../native/matter'
import type { Device } from '../device'
import { findNode, getAttributes, isBehind } from './attributes'
import { createNodeClusters, type NodeClusters } from './MatterClusterUtils'
import { MatterReportDispatcher } from './MatterReportDispatcher'
import { MatterSdkBridge } from './MatterSdkBridge'
import { matterWorld } from './matterWorld'

interface ClusterCommand {
  nodeId: NodeId
  clusterType: ClusterName
  clusterMethod: string
  matterFuncParams: unknown[]
}
type Method = (...args: unknown[]) => Promise<unknown>

/** The clusters of each node that the app listens to. */
const subscribed = new Map<NodeId, NodeClusters>()
/** Each subscription under way has a mark of its own, so that it notices when it is no longer wanted. */
const subscribing = new Map<NodeId, symbol>()
const timers = new Map<NodeId, ReturnType<typeof setTimeout>>()
/** Failures in a row: to reach a node, or to have its reports. */
const failures = new Map<NodeId, number>()

export const logMatter = (...values: unknown[]): void =>
  LogUtil.log('myLogMatter ', ...values.flatMap((value) => [value instanceof Error ? value.message : value, ' ']))

export const isFollowed = (nodeId: NodeId): boolean => subscribed.has(nodeId)
export const isSubsMatter = (thing: Device): boolean => thing.matter && isFollowed(thing.protocol.matterNodeId ?? '')

/** Until when nodes that have left a command without an answer aren't relied on. */
const distrusted = new Map<NodeId, number>()
/** A node that the cloud doesn't reach is always tried directly. */
export const isReliable = ({ online, protocol: { matterNodeId = '' } }: Device): boolean =>
  !online || !(Date.now() < (distrusted.get(matterNodeId) ?? 0))

/** After a time-out the node's commands go through the cloud for a while. */
async function waitFor<T>(nodeId: NodeId, call: () => Promise<T>): Promise<T> {
  try {
    const answer = await CommonUtils.timeoutCall(call, commandTimeout)
    distrusted.delete(nodeId)
    return answer
  } catch (error) {
    if (isTimeout(error)) distrusted.set(nodeId, Date.now() + distrustTime)
    throw error
  }
}

/** Sends one command to a node. A node that refuses it, or says nothing, is linked to anew. */
export async function controlMatter({ nodeId, clusterType, clusterMethod, matterFuncParams }: ClusterCommand) {
  const clusters = subscribed.get(nodeId)
  const cluster = clusters
    ? clusters.get(clusterType)
    : await MatterSdkBridge.createClusterAndConnect(clusterType, nodeId)
  try {
    await waitFor(nodeId, () => (cluster as unknown as Record<string, Method>)[clusterMethod]!(...matterFuncParams))
  } catch (error) {
    logMatter('command failed', nodeId, clusterType, clusterMethod, error)
    unsubscribeMatter(nodeId)
    subscribeLater(nodeId, resubscribeDelay)
    throw error
  }
}

function subscribeLater(nodeId: NodeId, delay: number): void {
  clearTimeout(timers.get(nodeId))
  timers.set(
    nodeId,
    setTimeout(() => {
      timers.delete(nodeId)
      void subscribeMatter(nodeId)
    }, delay),
  )
}

/** Tries again with growing pauses, as a node doesn't say when it is back. */
function tryAgain(nodeId: NodeId): void {
  const count = failures.get(nodeId) ?? 0
  failures.set(nodeId, count + 1)
  subscribeLater(nodeId, Math.min(resubscribeDelay * 2 ** count, maxResubscribeDelay))
}

/** Subscribes to a node. True once that is done; false if it fails, or while another call is doing it. */
export async function subscribeMatter(nodeId: NodeId): Promise<boolean> {
  if (subscribing.has(nodeId)) {
    logMatter('already subscribing', nodeId)
    return false
  }
  if (subscribed.has(nodeId)) return true
  const mark = Symbol(nodeId)
  subscribing.set(nodeId, mark)
  try {
    const thing = findNode(nodeId, matterWorld.getNodes())
    if (!thing) return false
    const clusters = await createNodeClusters({ nodeId, matterType: thing.protocol.matterType ?? '' })
    if (subscribing.get(nodeId) !== mark) return false
    subscribed.set(nodeId, clusters)
    void listen(thing, nodeId, clusters)
    logMatter('subscribed', thing.deviceid)
    return true
  } catch (error) {
    logMatter('cannot subscribe', nodeId, error)
    if (subscribing.get(nodeId) === mark) tryAgain(nodeId)
    return false
  } finally {
    if (subscribing.get(nodeId) === mark) subscribing.delete(nodeId)
  }
}

/** What each node is asked to report, as texts. */
const asked = new Map<NodeId, readonly string[]>()
const listWanted = (node: Device) => {
  const attributes = getAttributes(node, matterWorld.getNodes())
  return { attributes, names: attributes.map((one) => JSON.stringify(one)) }
}

/** What stands behind a bridge may come into the home after it: then the bridge is asked for that, too. */
export function listenToNewcomers(): void {
  for (const [nodeId, clusters] of subscribed) {
    const node = findNode(nodeId, matterWorld.getNodes())
    if (!node) continue
    const { names } = listWanted(node)
    const before = asked.get(nodeId)
    asked.set(nodeId, names)
    if (names.some((name) => !before?.includes(name))) void listen(node, nodeId, clusters)
  }
}

/** A node whose reports never come must not count as followed. */
async function listen(thing: Device, nodeId: NodeId, clusters: NodeClusters): Promise<void> {
  try {
    const { attributes, names } = listWanted(thing)
    asked.set(nodeId, names)
    await MatterSdkBridge.SubscribeDeviceStates(
      nodeId,
      attributes,
      (report) => MatterReportDispatcher.getInstance().dispatch(report),
      {},
      (isSubscribed) => setReachable(nodeId, isSubscribed),
    )
    failures.delete(nodeId)
  } catch (error) {
    logMatter('no reports', nodeId, error)
    if (subscribed.get(nodeId) !== clusters) return
    unsubscribeMatter(nodeId)
    tryAgain(nodeId)
  }
}

/** Behind a bridge each device says for itself when it is there; without the bridge none is. */
function setReachable(nodeId: NodeId, isSubscribed: boolean): void {
  const things = matterWorld.getNodes()
  const node = findNode(nodeId, things)
  if (!node) return
  runInAction(() => {
    node.matter = isSubscribed
    if (!isSubscribed) for (const thing of things) if (isBehind(node, thing)) thing.matter = false
  })
}

export function unsubscribeMatter(nodeId: NodeId): void {
  logMatter('unsubscribe', nodeId)
  subscribed.delete(nodeId)
  MatterSdkBridge.manuallyDisconnectNode(nodeId).catch(() => undefined)
  setReachable(nodeId, false)
}

/** Drops the nodes of a home that was left: their things will be others when it is opened again. */
export function dropMissingNodes(): void {
  for (const nodeId of subscribed.keys()) if (!findNode(nodeId, matterWorld.getNodes())) unsubscribeMatter(nodeId)
}

/** Drops every node, and those that were about to be followed. */
export function cleanSubsMatter(): void {
  for (const timer of timers.values()) clearTimeout(timer)
  timers.clear()
  failures.clear()
  subscribing.clear()
  for (const nodeId of subscribed.keys()) unsubscribeMatter(nodeId)
}

/** Lets another controller add the node, too. */
export async function openMatterCommisioning({ nodeId }: { nodeId: NodeId }) {
  const { qrCode, manualPairingCode } = await waitFor(nodeId, () => MatterSdkBridge.openCommisioningWindow(nodeId))
  logMatter('pairing mode is open', nodeId)
  return { config: { tmpQrCode: qrCode, tmpPairingCode: manualPairingCode } }
}
export const cancelMatterCommisioning = ({ nodeId }: { nodeId: NodeId }): Promise<unknown> =>
  waitFor(nodeId, async () => {
    const cluster = await MatterSdkBridge.createClusterAndConnectAndKeepAlive('ClusterTypeAdminCommissioning', nodeId)
    return cluster.revokeCommissioning()
  })
