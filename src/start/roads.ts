import { advertisingRoad } from '../connectivity/bluetooth/advertisingRoad'
import { bluetoothWorld } from '../connectivity/bluetooth/bluetoothWorld'
import { registerHueStateScheduler } from '../connectivity/hue/poller'
import { restartHueSearch, stopHue } from '../connectivity/hue/search'
import { keyHolders } from '../connectivity/lan/keyHolders'
import { lanRoad } from '../connectivity/lan/lanRoad'
import { lanWorld } from '../connectivity/lan/lanWorld'
import { MDNSManager } from '../connectivity/lan/MDNSManager'
import { MdnsService } from '../connectivity/lan/MdnsService'
import { watchPresence, withoutGone } from '../connectivity/lan/presence'
import { matterWorld } from '../connectivity/matter/matterWorld'
import { cloudRoad } from '../connectivity/operator/cloudRoad'
import { operatorWorld } from '../connectivity/operator/operatorWorld'
import { addRoad } from '../connectivity/operator/road'
import { WsManager } from '../connectivity/socket/WsManager'
import { loadBehind } from '../core/launch/firstPage'
import { currentUserStore } from '../core/session/CurrentUserStore'
import type { AfterSignInTask, SignOutStep } from '../core/slots'
import { readParams } from '../things/changes/ofThing'
import { tellUnmoved } from '../things/command/tellFailure'
import { LocalThingStore } from '../things/local/LocalThingStore'
import { DeviceEntity } from '../things/model/DeviceEntity'
import { homeStore } from '../things/model/HomeStore'
import { MdnsSwitchUtil } from '../things/model/MdnsSwitchUtil'
import { storeWorld } from '../things/model/storeWorld'
import type { Thing } from '../things/model/Thing'
import { ThingsStore } from '../things/model/ThingsStore'
import { connectWorld } from '../things/protocol/world'
import { otherHomes } from '../things/pushes/UpdateHandler'

/** A home full of devices answers all at once: the list is on screen by then. */
const listFirst = 300
/** By then the cards of a new list are drawn. */
const cardsFirst = 50
let soon: ReturnType<typeof setTimeout> | undefined

let near: typeof import('./nearRoads') | undefined
/** Bluetooth and Matter: no link of theirs is open before the first cards. */
async function loadNearRoads() {
  if (near) return near
  near = await loadBehind(() => import('./nearRoads'))
  near.connectNearRoads()
  return near
}

/** Every way to a device, and what each asks of the things. */
export function connectRoads(): void {
  for (const road of [cloudRoad, lanRoad, advertisingRoad]) addRoad(road)
  void loadNearRoads()
  lanWorld.getThings = matterWorld.getThings = () => ThingsStore.getDevices()
  lanWorld.isAllowed = (thing) => MdnsSwitchUtil.mdnsSymbolOpened(thing as Thing)
  lanWorld.onMdnsServiceEvent = withoutGone((...event) => ThingsStore.onMdnsServiceEvent(...event))
  bluetoothWorld.findThing = (id) => ThingsStore.findDeviceEntityById(id) ?? otherHomes.find(id)
  matterWorld.getOtherHomes = () =>
    homeStore.homeList.map(({ id }) => id).filter((id) => id !== homeStore.currentHome.id)
  matterWorld.createThing = (item) => new DeviceEntity(item)
  operatorWorld.tellUnmoved = tellUnmoved
  operatorWorld.readAgain = (thing, keys) => void readParams(thing as Thing, keys)
  connectWorld({ hearsCloud: () => WsManager.isReady })
  storeWorld.whenDrawn = (work) => void setTimeout(work, cardsFirst)
  storeWorld.startMdns = () => {
    clearTimeout(soon)
    soon = setTimeout(() => void keyHolders.load().then(() => currentUserStore.at && MdnsService.start()), listFirst)
  }
  storeWorld.watchHueLights = (changed) =>
    registerHueStateScheduler((_bridgeId, id, data1) => changed({ id, data1, seq: -Date.now() }))
  storeWorld.restartHueSearch = restartHueSearch
  storeWorld.stopMdns = () => {
    clearTimeout(soon)
    MdnsService.stop()
  }
}

let endPresence: (() => void) | undefined
function listenAtHome(): void {
  MDNSManager.getInstance().addMdnsListener()
  endPresence?.()
  endPresence = watchPresence()
}

const isSignedIn = (): boolean => Boolean(currentUserStore.at)

export const roadTasks: readonly AfterSignInTask[] = [
  { name: 'mdnsListener', check: isSignedIn, do: listenAtHome },
  { name: 'matterStores', check: isSignedIn, do: async () => (await loadNearRoads()).startMatter() },
]

async function leaveRoads(): Promise<void> {
  MDNSManager.getInstance().clearAutoRun()
  endPresence?.()
  stopHue()
  await near?.leaveNearRoads()
}

export const roadSignOut: readonly SignOutStep[] = [
  { name: 'roads', logout: leaveRoads, clear: leaveRoads },
  { name: 'local things', clear: () => LocalThingStore.clear() },
]
