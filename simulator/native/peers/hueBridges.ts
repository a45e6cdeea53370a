import type { LanHandler, NativeCall } from '../../http/sim'
import { ofWorld } from '../../world/ofWorld'
import type { Params, SimThing } from '../../world/types'
import type { World } from '../../world/World'

/** A simulated Hue bridge: it connects the maker’s lamps with the network, and the app asks it for them. */
interface Bridge {
  id: string
  ip: string
  isSilent: boolean
  /** The bridge has forgotten the user name that it gave to the app. */
  hasForgotten?: boolean
}
/** Returns the bridges that were found before, by their ids. */
const getKnown = ofWorld(() => new Map<string, Bridge>())
/** The state of a new lamp, as the bridge names it: `bri` brightness, `sat` saturation, `ct` colour temperature. */
const initialState = {
  on: true,
  bri: 178,
  hue: 8000,
  sat: 160,
  ct: 300,
  colormode: 'ct',
  effect: 'none',
  alert: 'none',
}

const getLamps = ({ things }: World, bridgeId: string): SimThing[] =>
  things.filter(({ itemData }) => itemData['params']?.bridgeId === bridgeId)
/** Lists the bridges of all homes' lamps. */
export function getBridges(world: World): Bridge[] {
  const known = getKnown(world)
  const ids = new Set(world.things.flatMap(({ itemData }) => itemData['params']?.bridgeId ?? []))
  for (const id of ids) if (!known.has(id)) known.set(id, { id, ip: `192.168.7.${known.size + 20}`, isSilent: false })
  return [...known.values()]
}
/** Returns a lamp's state, which only its bridge knows. */
const getState = (thing: SimThing): Params => (thing.own ??= { ...initialState })

/** Describes a bridge as it announces itself. */
const describe = ({ id, ip }: Bridge) => ({
  name: `Hue Bridge ${id.slice(-6)}`,
  fullName: `Hue Bridge ${id.slice(-6)}._hue._tcp.local.`,
  addresses: ['fe80::17', ip],
  port: 443,
  txt: { bridgeid: id },
})
/** Announces all bridges on the network, for an app that searches for them. */
export function announceBridges({ world, emit }: NativeCall): void {
  for (const bridge of getBridges(world)) if (!bridge.isSilent) emit('RNQXMdnsResolved', describe(bridge))
}

/** Describes lamps as their bridge lists them. */
function listLights(lamps: SimThing[]): Params {
  const lights = lamps.map((thing, index) => [
    String(index + 1),
    {
      name: thing.itemData['name'],
      uniqueid: thing.itemData['params'].uniqueId.toLowerCase(),
      state: { ...getState(thing), reachable: !thing.closed.has('mdns') },
      capabilities: { control: { ct: { min: 153, max: 454 } } },
    },
  ])
  return Object.fromEntries(lights)
}

const createError = (description: string) => ({ error: { type: 201, description } })
/** Carries out a command to a lamp. Each part of it is accepted or refused by itself. */
function changeLamp(thing: SimThing, body: Params): Params[] {
  const state = getState(thing)
  const isOn = body['on'] ?? state['on']
  const answers = Object.entries(body).map(([key, value]) => {
    if (thing.fault === 'refuse' || (!isOn && key !== 'on')) return createError(`parameter, ${key}, is not modifiable`)
    state[key] = value
    return { success: { [key]: value } }
  })
  if ('ct' in body) state['colormode'] = 'ct'
  if ('hue' in body) state['colormode'] = 'hs'
  return answers
}

/** Answers the phone’s requests to the bridges on the local network. */
export const lan: LanHandler = ({ address, path = '', method, body }, world) => {
  const bridge = getBridges(world).find(({ ip }) => ip === address)
  if (!bridge) return undefined
  if (bridge.isSilent) return new Promise(() => undefined)
  const lamps = getLamps(world, bridge.id)
  const [, user, number] = /^\/api\/([^/]+)\/lights(?:\/(\d+)\/state)?$/.exec(path) ?? []
  const lamp = lamps[Number(number) - 1]
  const isKnown = !bridge.hasForgotten && lamps.some(({ itemData }) => itemData['params'].userName === user)
  const answer = () => {
    if (!isKnown) return [{ error: { type: 1, description: 'unauthorized user' } }]
    return method === 'PUT' && lamp
      ? changeLamp(lamp, typeof body === 'string' ? JSON.parse(body) : body)
      : listLights(lamps)
  }
  const reply = { status: 200, body: JSON.stringify(answer()), certificate: `made by ${bridge.id}` }
  world.tell('panel', {})
  return Promise.resolve(reply)
}

const findBridge = (world: World, id: string): Bridge => getBridges(world).find((bridge) => bridge.id === id)!
/** What the panel does to bridges and to their lamps. */
export const HueBridge = {
  getBridges: ({ world }: NativeCall) =>
    getBridges(world).map((bridge) => ({
      ...bridge,
      lamps: getLamps(world, bridge.id).map((thing) => ({
        id: thing.itemData['deviceid'],
        name: thing.itemData['name'],
        isOn: getState(thing)['on'],
      })),
    })),
  /** Toggles a lamp as the maker's own switch does. */
  turn({ world, args: [id] }: NativeCall) {
    const thing = world.findThing(id)
    if (!thing) return
    const state = getState(thing)
    state['on'] = !state['on']
    world.tell('panel', {})
  },
  /** Gives the bridge another address, as a router may do. */
  move({ world, args: [id], emit }: NativeCall) {
    const bridge = findBridge(world, id)
    bridge.ip = bridge.ip.replace(/\d+$/, (last) => String(20 + ((Number(last) + 17) % 200)))
    emit('RNQXMndsUpdateTxt', describe(bridge))
  },
  /** Lets the bridge forget the app’s user name, so that the app must be linked with it again, or remember it. */
  forgetUser({ world, args: [id, hasForgotten] }: NativeCall) {
    findBridge(world, id).hasForgotten = hasForgotten
  },
  /** Cuts the bridge off from the network, or brings it back. */
  silence({ world, args: [id, isSilent], emit }: NativeCall) {
    const bridge = findBridge(world, id)
    bridge.isSilent = isSilent
    if (!isSilent) emit('RNQXMdnsResolved', describe(bridge))
  },
}
