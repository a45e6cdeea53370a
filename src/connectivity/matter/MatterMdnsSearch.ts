import { autorun, untracked } from 'mobx'
import { maxResubscribeDelay, resubscribeDelay } from '../../core/config/matter'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { MatterMdnsSearchModule } from '../../native/discovery'
import { onNativeEvent } from '../../native/events'
import type { NodeId } from '../../native/matter'
import { type NetworkState, watchNetwork } from '../../native/network'
import { findNode } from './attributes'
import {
  cleanSubsMatter,
  dropMissingNodes,
  hasSubscription,
  listenToNewcomers,
  logMatter,
  subscribeMatter,
} from './MatterControlManager'
import { MatterControllerCertManager } from './MatterControllerCertManager'
import { MatterSdkBridge } from './MatterSdkBridge'
import { matterWorld } from './matterWorld'

/** Every Matter device (node) on this network, with the fabric that it belongs to. */
const announced = new Map<NodeId, string>()
/** The nodes that belong to the user's own fabric. */
const reachable = new Set<NodeId>()
/** The user's Matter devices on this network. No page shows this list. */
export const getReachableMatters = (): ReadonlySet<NodeId> => reachable
let stops: (() => void)[] = []
let retryTimer: ReturnType<typeof setTimeout> | undefined
let retryPause = resubscribeDelay

/** Subscribes to the found nodes again later, after a failure: they announce themselves only once. */
function followAllLater(): void {
  if (retryTimer) return // it is for all nodes that have failed together
  retryTimer = setTimeout(followAll, retryPause)
  retryPause = Math.min(retryPause * 2, maxResubscribeDelay)
}

function cancelRetry(): void {
  clearTimeout(retryTimer)
  retryTimer = undefined
}

/** Subscribes to a found node if it belongs to the current home. */
async function follow(nodeId: NodeId): Promise<void> {
  if (hasSubscription(nodeId) || !findNode(nodeId, matterWorld.getNodes())) return
  try {
    if (!(await MatterControllerCertManager.getInstance().prepare())) throw new Error('no identity yet')
    const ownId = await MatterSdkBridge.getAppCompressedFabricId()
    const fabricId = announced.get(nodeId)
    if (!fabricId) return // the search has ended meanwhile
    if (BigInt(`0x${ownId}`) !== BigInt(`0x${fabricId}`)) return logMatter('of another fabric', nodeId)
    retryPause = resubscribeDelay
    reachable.add(nodeId)
    void subscribeMatter(nodeId)
  } catch (error) {
    logMatter('cannot follow', nodeId, error)
    if (announced.has(nodeId)) followAllLater()
  }
}
/** Notes a found node by its service's name, "fabric-node", and subscribes to it. */
function onFound({ serviceName = '' }: { serviceName?: string }): void {
  const [fabricId, nodeId] = serviceName.split('-')
  if (!fabricId || !nodeId) return
  announced.set(nodeId, fabricId)
  void follow(nodeId)
}
function followAll(): void {
  cancelRetry()
  for (const nodeId of announced.keys()) void follow(nodeId)
}
function onThingsChanged(): void {
  dropMissingNodes()
  listenToNewcomers()
  followAll()
}

/** Searches on each local network, and stops without one. */
function onNetwork({ isConnected, isInternetReachable, type }: NetworkState): void {
  logMatter('network', isConnected, isInternetReachable)
  if (!currentUserStore.at) return
  if (isConnected && type !== 'cellular') searchMatter()
  else stop()
}

/** Starts to look for Matter devices on the local network; `onFound` gets them. */
export const searchMatter = (): void => MatterMdnsSearchModule.startDiscoverMatter()

/** Ends the search and all subscriptions. */
function stop(): void {
  logMatter('stop discovery')
  cancelRetry()
  retryPause = resubscribeDelay
  announced.clear()
  reachable.clear()
  cleanSubsMatter()
  MatterMdnsSearchModule.stopDiscoveringMatter()
}

/** Searches for the user's Matter devices whenever the phone is on a local network. */
export function startMatterSearchListener(): void {
  clearEmitterAndListener()
  stops = [
    onNativeEvent('SEARCH_MATTER_DEVICE', onFound),
    onNativeEvent('LOST_MATTER_DEVICE', () => logMatter('a service is gone')),
    MatterSdkBridge.start(),
    autorun(() => {
      matterWorld.getNodes()
      untracked(onThingsChanged)
    }),
    watchNetwork(onNetwork),
  ]
}
/** Ends the search, and no longer follows network and home. */
export function clearEmitterAndListener(): void {
  if (!stops.length) return
  stop()
  for (const remove of stops.splice(0)) remove()
}
