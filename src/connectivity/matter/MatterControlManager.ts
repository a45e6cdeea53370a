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
/** The subscriptions that are being opened. Each has its own mark, by which it notices that it is no longer wanted. */
const subscribing = new Map<NodeId, symbol>()
/** Timers after which the app tries to subscribe again. */
const timers = new Map<NodeId, ReturnType<typeof setTimeout>>()
/** How often subscribing to each node has failed in a row. */
const failures = new Map<NodeId, number>()

export const logMatter = (...values: unknown[]): void =>
  LogUtil.log('myLogMatter ', ...values.flatMap((value) => [value instanceof Error ? value.message : value, ' ']))

/** Whether the app is subscribed to a node. */
export const hasSubscription = (nodeId: NodeId): boolean => subscribed.has(nodeId)
/** Whether the app is subscribed to a device, and the device is reachable. */
export const isSubsMatter = (thing: Device): boolean =>
  thing.matter && hasSubscription(thing.protocol.matterNodeId ?? '')

/** Nodes that haven't answered a command, and until when the cloud is preferred for them. */
const distrusted = new Map<NodeId, number>()
/** Whether to send commands directly. False for a while after a time-out, if the cloud reaches the device. */
export const isReliable = ({ online, protocol: { matterNodeId = '' } }: Device): boolean =>
  !online || !(Date.now() < (distrusted.get(matterNodeId) ?? 0))

/** Waits for a node's answer. After a time-out the cloud is preferred for a while. */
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

/** Sends one command to a node. If it fails, subscribes to the node again. */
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

/** The attributes that each node is asked to report, as texts. */
const asked = new Map<NodeId, readonly string[]>()
/** The attributes that a node should report. */
const listWanted = (node: Device) => {
  const attributes = getAttributes(node, matterWorld.getNodes())
  return { attributes, names: attributes.map((one) => JSON.stringify(one)) }
}

/** Asks bridges for the reports of devices that were added to the home after the bridge. */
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

/** Asks a node for reports. If that fails, ends the subscription and tries again later. */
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

/** Marks a node as reachable or not. Without a bridge, all devices behind it are unreachable, too. */
function setReachable(nodeId: NodeId, isSubscribed: boolean): void {
  const things = matterWorld.getNodes()
  const node = findNode(nodeId, things)
  if (!node) return
  runInAction(() => {
    node.matter = isSubscribed
    if (!isSubscribed) for (const thing of things) if (isBehind(node, thing)) thing.matter = false
  })
}

/** Ends the subscription and the connection to a node. */
export function unsubscribeMatter(nodeId: NodeId): void {
  logMatter('unsubscribe', nodeId)
  subscribed.delete(nodeId)
  MatterSdkBridge.manuallyDisconnectNode(nodeId).catch(() => undefined)
  setReachable(nodeId, false)
}

/** Ends the subscriptions to nodes that aren't in the current home. */
export function dropMissingNodes(): void {
  for (const nodeId of subscribed.keys()) if (!findNode(nodeId, matterWorld.getNodes())) unsubscribeMatter(nodeId)
}

/** Ends all subscriptions, also those that are being opened. */
export function cleanSubsMatter(): void {
  for (const timer of timers.values()) clearTimeout(timer)
  timers.clear()
  failures.clear()
  subscribing.clear()
  for (const nodeId of subscribed.keys()) unsubscribeMatter(nodeId)
}

/** Opens a node's pairing mode, so that another app can add it, too. Returns the codes for that. */
export async function openMatterCommisioning({ nodeId }: { nodeId: NodeId }) {
  const { qrCode, manualPairingCode } = await waitFor(nodeId, () => MatterSdkBridge.openCommisioningWindow(nodeId))
  logMatter('pairing mode is open', nodeId)
  return { config: { tmpQrCode: qrCode, tmpPairingCode: manualPairingCode } }
}
/** Closes a node's pairing mode. */
export const cancelMatterCommisioning = ({ nodeId }: { nodeId: NodeId }): Promise<unknown> =>
  waitFor(nodeId, async () => {
    const cluster = await MatterSdkBridge.createClusterAndConnectAndKeepAlive('ClusterTypeAdminCommissioning', nodeId)
    return cluster.revokeCommissioning()
  })
