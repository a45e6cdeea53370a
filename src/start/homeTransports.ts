import { registerHueStateScheduler } from '../connectivity/hue/poller'
import { stopHue } from '../connectivity/hue/search'
import { keyHolders } from '../connectivity/lan/keyHolders'
import { lanTransport } from '../connectivity/lan/lanTransport'
import { lanWorld } from '../connectivity/lan/lanWorld'
import { MdnsService } from '../connectivity/lan/MdnsService'
import { watchPresence, onlyIfHere } from '../connectivity/lan/presence'
import { operatorWorld } from '../connectivity/operator/operatorWorld'
import { addTransport } from '../connectivity/operator/transport'
import { currentUserStore } from '../core/session/CurrentUserStore'
import type { storeWorld } from '../things/model/storeWorld'
import { ThingsStore } from '../things/model/ThingsStore'

/** Passed on, so that all code for the local network is loaded with this file. */
export { restartHueSearch } from '../connectivity/hue/search'

/** Adds the local network to the ways in which the app reaches devices. */
export function connectHomeTransports(): void {
  addTransport(lanTransport)
  lanWorld.onMdnsServiceEvent = onlyIfHere((...event) => ThingsStore.onMdnsServiceEvent(...event))
  operatorWorld.findService = (deviceid) => MdnsService.getServiceByDeviceid(deviceid)
}

/** Starts to look for devices on the local network, if a user is signed in. */
export async function startMdns(): Promise<void> {
  await keyHolders.load()
  if (!currentUserStore.at) return
  MdnsService.start()
  listenAtHome()
}
export const stopMdns = (): void => MdnsService.stop()

/** Calls `changed` with the new state of a Hue light whenever it changes. */
export const watchHueLights: typeof storeWorld.watchHueLights = (changed) =>
  registerHueStateScheduler((_bridgeId, id, data1) => changed({ id, data1, seq: -Date.now() }))

/** Stops noticing devices that lose their power. */
let stopPresence: (() => void) | undefined
/**
 * Starts to notice devices that lose their power. Called by the first search and after the sign-in; the second call
 * does nothing.
 */
export function listenAtHome(): void {
  if (stopPresence) return
  stopPresence = watchPresence()
}

/** Ends the connections of the local network at a sign-out. */
export function leaveHomeTransports(): void {
  stopPresence?.()
  stopPresence = undefined
  stopHue()
}
