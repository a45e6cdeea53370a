/*
 * Connects the local network with the stores that use it, and starts and ends its services. The
 * hooks are set once by `connectHomeRoads`; searching and presence depend on the sign-in. Leaving
 * ends presence and Hue, while mDNS has its own stop.
 */
import { registerHueStateScheduler } from '../connectivity/hue/poller'
import { stopHue } from '../connectivity/hue/search'
import { keyHolders } from '../connectivity/lan/keyHolders'
import { lanRoad } from '../connectivity/lan/lanRoad'
import { lanWorld } from '../connectivity/lan/lanWorld'
import { MdnsService } from '../connectivity/lan/MdnsService'
import { watchPresence, onlyIfHere } from '../connectivity/lan/presence'
import { operatorWorld } from '../connectivity/operator/operatorWorld'
import { addRoad } from '../connectivity/operator/road'
import { currentUserStore } from '../core/session/CurrentUserStore'
import type { storeWorld } from '../things/model/storeWorld'
import { ThingsStore } from '../things/model/ThingsStore'

export { restartHueSearch } from '../connectivity/hue/search'

export function connectHomeRoads(): void {
  addRoad(lanRoad)
  lanWorld.onMdnsServiceEvent = onlyIfHere((...event) => ThingsStore.onMdnsServiceEvent(...event))
  operatorWorld.findService = (deviceid) => MdnsService.getServiceByDeviceid(deviceid)
}

/**
 * The user is checked after the keys are loaded, not before: a sign-out during the wait must not
 * be followed by a search.
 */
export async function startMdns(): Promise<void> {
  await keyHolders.load()
  if (!currentUserStore.at) return
  MdnsService.start()
  listenAtHome()
}
export const stopMdns = (): void => MdnsService.stop()

export const watchHueLights: typeof storeWorld.watchHueLights = (changed) =>
  registerHueStateScheduler((_bridgeId, id, data1) => changed({ id, data1, seq: -Date.now() }))

/**
 * Set while presence is watched. `leaveHomeRoads` clears it, as `listenAtHome` would otherwise do
 * nothing after the next sign-in.
 */
let endPresence: (() => void) | undefined
/** Called by the first search and after the sign-in; the second call does nothing. */
export function listenAtHome(): void {
  if (endPresence) return
  endPresence = watchPresence()
}

export function leaveHomeRoads(): void {
  endPresence?.()
  endPresence = undefined
  stopHue()
}
