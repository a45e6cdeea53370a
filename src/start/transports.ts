import { advertisingTransport } from '../connectivity/bluetooth/advertisingTransport'
import { bluetoothWorld } from '../connectivity/bluetooth/bluetoothWorld'
import { lanWorld } from '../connectivity/lan/lanWorld'
import { matterWorld } from '../connectivity/matter/matterWorld'
import { cloudTransport } from '../connectivity/operator/cloudTransport'
import { operatorWorld } from '../connectivity/operator/operatorWorld'
import { addTransport } from '../connectivity/operator/transport'
import { WsManager } from '../connectivity/socket/WsManager'
import { firstPage, loadBehind } from '../core/launch/firstPage'
import { currentUserStore } from '../core/session/CurrentUserStore'
import type { AfterSignInTask, SignOutStep } from '../core/slots'
import { loadCipher } from '../core/util/crypto'
import { readParams } from '../things/changes/ofThing'
import { tellNotResponding } from '../things/command/tellFailure'
import { LocalThingStore } from '../things/local/LocalThingStore'
import { toDevices } from '../things/model/toDevices'
import type { GroupEntity } from '../things/model/GroupEntity'
import { homeStore } from '../things/model/HomeStore'
import { MdnsSwitchUtil } from '../things/model/MdnsSwitchUtil'
import { storeWorld } from '../things/model/storeWorld'
import type { Thing } from '../things/model/Thing'
import { ThingsStore } from '../things/model/ThingsStore'
import { awaitMembers } from '../things/model/wholeHome'
import { connectWorld } from '../things/protocol/world'
import { otherHomes } from '../things/pushes/UpdateHandler'
import { watchEnds } from '../things/sharing/watchEnds'

/** The code for Bluetooth and Matter, once it is loaded. */
let near: typeof import('./nearTransports') | undefined
/** Loads Bluetooth and Matter after the first page. */
async function loadNearTransports() {
  if (near) return near
  const [transports] = await loadBehind(() => Promise.all([import('./nearTransports'), loadCipher()]))
  near = transports
  near.connectNearTransports()
  return near
}

/**
 * Connects to Matter devices. Also called at the start: they work without the cloud, for which the other tasks wait.
 */
const followMatter = async () => (await loadNearTransports()).followMatter()

type HomeTransports = typeof import('./homeTransports')
/** The code for the local network, once it is loaded. */
let lan: HomeTransports | undefined
let connecting: Promise<HomeTransports> | undefined
/** Loads the code for the local network, and connects it with the app. */
async function loadLanCode(): Promise<HomeTransports> {
  const load = () => Promise.all([import('./homeTransports'), loadCipher()])
  const [transports] = await load().catch(() => loadBehind(load))
  transports.connectHomeTransports()
  return (lan = transports)
}
/** Loads the code for the local network and passes it to `work`. */
const withLanCode = (work: (transports: HomeTransports) => unknown): void =>
  void (connecting ??= loadLanCode()).then(work)

/** Connects the ways to the devices (cloud, local network, Bluetooth, Matter) with the home's things. */
export function connectTransports(): void {
  for (const transport of [cloudTransport, advertisingTransport]) addTransport(transport)
  watchEnds()
  void followMatter()
  lanWorld.getThings = matterWorld.getThings = () => ThingsStore.getDevices()
  matterWorld.getNodes = () => ThingsStore.getMatterDevices()
  lanWorld.isAllowed = (thing) => MdnsSwitchUtil.mdnsSymbolOpened(thing as Thing)
  bluetoothWorld.findThing = (id) => ThingsStore.findDeviceEntityById(id) ?? otherHomes.find(id)
  matterWorld.getOtherHomes = () =>
    homeStore.homeList.map(({ id }) => id).filter((id) => id !== homeStore.currentHome.id)
  matterWorld.toDevices = toDevices
  operatorWorld.tellNotResponding = tellNotResponding
  operatorWorld.awaitMembers = (group) => awaitMembers(group as GroupEntity)
  operatorWorld.readAgain = (thing, keys) => readParams(thing as Thing, keys)
  connectWorld({ isCloudConnected: () => WsManager.isReady })
  storeWorld.startMdns = () => withLanCode((transports) => transports.startMdns())
  storeWorld.stopMdns = () => void (connecting && withLanCode((transports) => transports.stopMdns()))
  storeWorld.watchHueLights = (changed) => withLanCode((transports) => transports.watchHueLights(changed))
  storeWorld.restartHueSearch = () => withLanCode((transports) => transports.restartHueSearch())
}

const isSignedIn = (): boolean => Boolean(currentUserStore.at)

/** Starts the local network and Matter after a sign-in. */
export const transportTasks: readonly AfterSignInTask[] = [
  {
    name: 'mdnsListener',
    check: isSignedIn,
    do: () => void firstPage.shown().then(() => withLanCode((transports) => isSignedIn() && transports.listenAtHome())),
  },
  { name: 'matterStores', check: isSignedIn, do: followMatter },
]

/** Ends all connections on the local network, over Bluetooth and over Matter. */
async function leaveTransports(): Promise<void> {
  lan?.leaveHomeTransports()
  await near?.leaveNearTransports()
}

/** A sign-out ends the connections to devices. Clearing the app also deletes the devices that only this phone knows. */
export const transportSignOut: readonly SignOutStep[] = [
  { name: 'transports', logout: leaveTransports, clear: leaveTransports },
  { name: 'local things', clear: () => LocalThingStore.clear() },
]
