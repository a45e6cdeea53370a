import type { LanHandler, NativeCall, NativeFile } from '../http/sim'
import { panelCommands } from '../panel/commands'
import { homeNetworks } from '../world/homeNetworks'
import type { Params, SimThing } from '../world/types'
import type { World } from '../world/World'
import { follow, hasPower } from './peers/presence'
import { getAir } from './wifi/Air'
import { decipher, encipher, type NewDevice } from './wifi/newDevices'

// Hubs in the phone's network: new ones that wait to be added, and those that can serve Matter devices.

const port = 8081
const answerTime = 400

/** Sends an event to the phone. */
const notifyPhone = ({ world, host }: NativeCall, event: string, payload: unknown) =>
  world.tell('native', { event, payload, host })

// New hubs

const getNewHubs = (world: World): NewDevice[] =>
  getAir(world).devices.filter(({ cable, did, owner }) => cable && !did && !owner)
/** Describes a new hub as it announces itself. */
const describeNewHub = ({ deviceid, cable }: NewDevice) => ({
  name: `Orvane_${deviceid}`,
  addresses: ['fe80::66', cable],
  port,
})

/** Answers requests to new hubs: with the id, or by storing the address of the server. */
const lan: LanHandler = ({ address, path, body }, world) => {
  const hub = getNewHubs(world).find(({ cable }) => cable === address)
  if (!hub || !['/device', '/ap'].includes(path ?? '')) return undefined
  const answer = (): object => {
    if (hub.fault === 'refuse') return { error: 1 }
    if (path === '/device')
      return { data: encipher(hub, JSON.stringify({ deviceid: hub.deviceid, apikey: hub.apikey })) }
    const { data } = (typeof body === 'string' ? JSON.parse(body) : body) as Params
    const { seq, dispUrl } = JSON.parse(decipher(hub, data)) as Params
    hub.isSetUp = URL.canParse(dispUrl)
    return { seq, dispUrl }
  }
  if (hub.fault === 'silent') return new Promise(() => undefined)
  return world.clock.pause(answerTime).then(() => ({ status: 200, body: JSON.stringify(answer()) }))
}

// The home's hubs

/** Device types that are Matter hubs. */
const matterHubs: readonly unknown[] = [195, 219, 228]
const isMatterHub = ({ itemData }: SimThing): boolean => matterHubs.includes(itemData['extra']?.uiid)
/** Describes a hub of the home as it announces itself. */
const describeHub = ({ itemData: { deviceid } }: SimThing) => ({
  name: `orvane_${deviceid}`,
  fullName: `orvane_${deviceid}._orvane._tcp.local.`,
  addresses: ['192.168.1.195'],
  port,
  txt: { type: 'hub', id: deviceid },
})
/** Announces the home's hubs to phones in the same network. */
export function announceHubs(call: NativeCall): void {
  const { world, host } = call
  const ssid = getAir(world).getNetwork(host)?.ssid
  follow(world, 'matter hubs', (thing) => {
    if (isMatterHub(thing) && !hasPower(thing))
      world.tell('native', { event: 'RNQXMdnsRemove', payload: describeHub(thing) })
  })
  for (const thing of world.things)
    if (isMatterHub(thing) && hasPower(thing) && (thing.wifi ?? homeNetworks[0]!.ssid) === ssid)
      notifyPhone(call, 'RNQXMdnsResolved', describeHub(thing))
}
Object.assign(panelCommands, {
  /** Moves a hub to another Wi-Fi of the house. */
  hubWifi(world: World, { id, ssid }: Params) {
    const thing = world.findThing(id)
    if (!thing) return
    thing.wifi = ssid || undefined
    world.tell('native', { event: 'RNQXMdnsRemove', payload: describeHub(thing) })
    world.tell('panel', {})
  },
})

/** The phone's search for new hubs. */
const file: NativeFile = {
  MdnsModule: {
    scan(call) {
      for (const hub of getNewHubs(call.world)) {
        notifyPhone(call, 'MdnsFound', describeNewHub(hub))
        call.world.clock.after(answerTime, () => notifyPhone(call, 'MdnsResolved', describeNewHub(hub)))
      }
    },
    stop: () => undefined,
  },
}
export default { ...file, lan }
