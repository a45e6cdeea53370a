import { advertisingRoad } from '../connectivity/bluetooth/advertisingRoad'
import { bluetoothWorld } from '../connectivity/bluetooth/bluetoothWorld'
import { lanWorld } from '../connectivity/lan/lanWorld'
import { matterWorld } from '../connectivity/matter/matterWorld'
import { cloudRoad } from '../connectivity/operator/cloudRoad'
import { operatorWorld } from '../connectivity/operator/operatorWorld'
import { addRoad } from '../connectivity/operator/road'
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

/** The code for Bluetooth and Matter, once it is loaded. */
let near: typeof import('./nearRoads') | undefined
/** Loads Bluetooth and Matter after the first page. */
async function loadNearRoads() {
  if (near) return near
  const [roads] = await loadBehind(() => Promise.all([import('./nearRoads'), loadCipher()]))
  near = roads
  near.connectNearRoads()
  return near
}

/**
 * Connects to Matter devices. Also called at the start: they work without the cloud, for which the other tasks wait.
 */
const followMatter = async () => (await loadNearRoads()).followMatter()

type HomeRoads = typeof import('./homeRoads')
/** The code for the local network, once it is loaded. */
let lan: HomeRoads | undefined
let connecting: Promise<HomeRoads> | undefined
async function loadLanCode(): Promise<HomeRoads> {
  const load = () => Promise.all([import('./homeRoads'), loadCipher()])
  const [roads] = await load().catch(() => loadBehind(load))
  roads.connectHomeRoads()
  return (lan = roads)
}
/** Loads the code for the local network and passes it to `work`. */
const withLanCode = (work: (roads: HomeRoads) => unknown): void => void (connecting ??= loadLanCode()).then(work)

/** Connects the ways to the devices (cloud, local network, Bluetooth, Matter) with the home's things. */
export function connectRoads(): void {
  for (const road of [cloudRoad, advertisingRoad]) addRoad(road)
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
  storeWorld.startMdns = () => withLanCode((roads) => roads.startMdns())
  storeWorld.stopMdns = () => void (connecting && withLanCode((roads) => roads.stopMdns()))
  storeWorld.watchHueLights = (changed) => withLanCode((roads) => roads.watchHueLights(changed))
  storeWorld.restartHueSearch = () => withLanCode((roads) => roads.restartHueSearch())
}

const isSignedIn = (): boolean => Boolean(currentUserStore.at)

/** Starts the local network and Matter after a sign-in. */
export const roadTasks: readonly AfterSignInTask[] = [
  {
    name: 'mdnsListener',
    check: isSignedIn,
    do: () => void firstPage.shown().then(() => withLanCode((roads) => isSignedIn() && roads.listenAtHome())),
  },
  { name: 'matterStores', check: isSignedIn, do: followMatter },
]

/** Ends all connections on the local network, over Bluetooth and over Matter. */
async function leaveRoads(): Promise<void> {
  lan?.leaveHomeRoads()
  await near?.leaveNearRoads()
}

/** A sign-out ends the connections to devices. Clearing the app also deletes the devices that only this phone knows. */
export const roadSignOut: readonly SignOutStep[] = [
  { name: 'roads', logout: leaveRoads, clear: leaveRoads },
  { name: 'local things', clear: () => LocalThingStore.clear() },
]
