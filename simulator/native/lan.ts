import { createCipheriv, createDecipheriv, createHash, randomBytes } from 'node:crypto'
import type { LanRequest, NativeCall, NativeFile } from '../http/sim'
import type { Params, SimThing } from '../world/types'
import type { World } from '../world/World'
import { announceHubs } from './hubsNearby'
import { announceBridges } from './peers/hueBridges'
import { answersOn, follow, garbage, hasPower, obey, delayAnswer } from './peers/presence'

const port = 8081
/** An entry of a device's record can have so many characters. */
const maxEntryLength = 240
/** Whether messages are encrypted. Devices with `extra.isPlain` use plain text. */
const isSecret = ({ itemData }: SimThing): boolean => !itemData['extra']?.isPlain
/** Whether the device has Wi-Fi of its own. Devices of a hub and Matter devices don't. */
const hasWifi = ({ itemData }: SimThing): boolean => !itemData['params'].parentid && !itemData['params'].matterNodeId
/** Whether the device answers on the local network now. */
export const isOnLan = (thing: SimThing): boolean => answersOn('mdns', thing) && hasWifi(thing)

export const getAddress = ({ index }: SimThing): string => `192.168.1.${2 + index}`
const getKey = ({ itemData }: SimThing) => createHash('md5').update(itemData['devicekey']).digest()

function encipher(thing: SimThing, value: object): { iv: string; data: string } {
  const iv = randomBytes(8).toString('hex')
  const cipher = createCipheriv('aes-128-cbc', getKey(thing), iv)
  const data = cipher.update(JSON.stringify(value), 'utf8', 'base64') + cipher.final('base64')
  return { iv: Buffer.from(iv).toString('base64'), data }
}
function decipher(thing: SimThing, { iv, data }: Params): string {
  const cipher = createDecipheriv('aes-128-cbc', getKey(thing), Buffer.from(iv, 'base64'))
  return cipher.update(data, 'base64', 'utf8') + cipher.final('utf8')
}

/** Describes a device as it announces itself, with its state cut into entries of the record. */
function describeDevice(thing: SimThing) {
  const { deviceid, params } = thing.itemData
  const encrypt = isSecret(thing)
  const { iv, data } = encrypt ? encipher(thing, params) : { iv: undefined, data: JSON.stringify(params) }
  const pieces = data.match(new RegExp(`.{1,${maxEntryLength}}`, 'gs')) ?? []
  const state = Object.fromEntries(pieces.map((piece, index) => [`data${index + 1}`, piece]))
  const name = `orvane_${deviceid}`
  const txt = { type: 'plug', id: deviceid, seq: thing.seq, encrypt, ...(iv && { iv }), ...state }
  return { name, fullName: `${name}._orvane._tcp.local.`, addresses: ['fe80::1', getAddress(thing)], port, txt }
}

/** Devices that the phone knows of. */
const announced = new WeakSet<SimThing>()

/** Announces hubs, bridges and devices to the phone, and later each change of a device. */
function scan(call: NativeCall): void {
  const { world, emit } = call
  announceBridges(call)
  announceHubs(call)
  const announceChange = (thing: SimThing): void => {
    const was = announced.has(thing)
    if (isOnLan(thing)) {
      announced.add(thing)
      emit(was ? 'RNQXMndsUpdateTxt' : 'RNQXMdnsResolved', describeDevice(thing))
    } else if (was) {
      announced.delete(thing)
      if (hasPower(thing)) emit('RNQXMdnsRemove', describeDevice(thing)) // without power it can't say goodbye
    }
  }
  follow(world, 'mdns', announceChange)
  for (const thing of world.things.filter(isOnLan)) {
    emit('RNQXMdnsFound', describeDevice(thing))
    announced.delete(thing) // each search finds all devices again
    announceChange(thing)
  }
}

/** Answers requests to the interface that devices have themselves, under `/zeroconf/`. */
function lan(request: LanRequest, world: World) {
  const thing = world.things.find((one) => isOnLan(one) && getAddress(one) === request.address)
  return thing && request.path?.startsWith('/zeroconf/') ? answerRequest(thing, request, world) : undefined
}

/** Answers a request as the panel has set: late, never, or with garbage. */
async function answerRequest(thing: SimThing, { path = '', body }: LanRequest, world: World) {
  await delayAnswer(world, thing)
  if (thing.fault === 'garbage') return { status: 200, body: garbage }
  const message = (typeof body === 'string' ? JSON.parse(body) : body) as Params
  const outcome = isOnLan(thing) ? runRequest(world, thing, path, message) : undefined
  return outcome && { status: 200, body: JSON.stringify({ seq: thing.seq, sequence: message['sequence'], ...outcome }) }
}

/** Carries out a request, and returns the fields of the reply. */
function runRequest(world: World, thing: SimThing, path: string, message: Params): object {
  if (message['deviceid'] !== thing.itemData['deviceid']) return { error: 404 }
  if (Boolean(message['encrypt']) !== isSecret(thing)) return { error: 401 }
  let params: Params
  try {
    params = JSON.parse(message['encrypt'] ? decipher(thing, message) : message['data'])
  } catch {
    return { error: 400 }
  }
  const { subDevId, ...rest } = params
  // of a radio hub's command only the path says what to do
  const command = 'rfChl' in rest && !('cmd' in rest) ? { ...rest, cmd: path } : rest
  const target = subDevId ? world.findThing(subDevId) : thing
  if (!target) return { error: 404 }
  const answer = Object.keys(command).length ? obey(world, target, command) : { error: 0 }
  const config = path.endsWith('/getState') ? target.itemData['params'] : answer.params?.['config']
  if (!config) return { error: answer.error }
  return { error: 0, ...(isSecret(thing) ? { encrypt: true, ...encipher(thing, { config }) } : { config }) }
}

/** The phone's search for devices on the local network. */
const modules: NativeFile = { RNQxMdnsModule: { scan, stop: () => undefined, cleanServices: () => undefined } }
/** The simulated phone's modules for the local network. */
export default { ...modules, lan }
