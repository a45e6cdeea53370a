import { bluetoothSettings } from '../../../src/core/config/bluetooth'
import { ofWorld } from '../../world/ofWorld'
import type { World } from '../../world/World'

/** A command that was received in a Bluetooth advertisement. */
export interface Heard {
  at: number
  /** Hexadecimal. */
  address: string
  companyId: number
  kind: 'light' | 'remote' | 'key'
  command: number
  params: number[]
  counter?: number
}
const { advertisingPreamble, advertisingTable } = bluetoothSettings
/** How many received commands are kept. */
const maxHeard = 20
const getHeard = ofWorld((): Heard[] => [])

function getChecksum(bytes: number[]): number {
  let rest = 0x5555
  for (const byte of bytes)
    for (let bit = 7; bit >= 0; bit--) {
      const isSet = ((rest >> 15) ^ (byte >> bit)) & 1
      rest = ((rest << 1) & 0xffff) ^ (isSet ? 0x1021 : 0)
    }
  return rest
}

/**
 * Decodes the body of a frame. It is hidden with a random byte, which is the last of a command and the first of a
 * remote's key.
 */
function decode(frame: number[]): { body: number[]; isKey: boolean } | undefined {
  const raw = frame.slice(6, 22).map((byte, index) => byte ^ advertisingTable[index]!)
  const isRight = (body: number[]) => getChecksum(body) === frame[22]! + frame[23]! * 256
  const key = raw.map((byte, index) => (index ? byte ^ raw[0]! : byte))
  if (isRight(key)) return { body: key, isKey: true }
  const command = raw.map((byte, index) => (index >= 7 && index <= 14 ? byte ^ raw[15]! : byte))
  return isRight(command) ? { body: command, isKey: false } : undefined
}

/** Reads the command in a Bluetooth advertisement; undefined if there is none. */
export function understand(frame: number[], companyId: number): Omit<Heard, 'at'> | undefined {
  if (frame.length !== 24 || advertisingPreamble.some((byte, index) => frame[index] !== byte)) return undefined
  const decoded = decode(frame)
  if (!decoded) return undefined
  const { body, isKey } = decoded
  const toHex = (from: number) => Buffer.from(body.slice(from, from + 4)).toString('hex')
  if (isKey) return { address: toHex(3), companyId, kind: 'key', command: body[8]!, params: body.slice(9, 11) }
  const [, version, counter] = body
  const kind = version === 3 ? 'light' : 'remote'
  return { address: toHex(3), companyId, kind, command: body[8]!, params: body.slice(9, 15), counter }
}

/** Carries out a command on the devices with its address. They don't report the change. */
function obey(world: World, { address, ...call }: Omit<Heard, 'at'>): void {
  for (const thing of world.things) {
    const { itemData, closed, isSilent, own = {} } = thing
    // some devices with a connection also listen while they are offline
    if (
      (!isSilent && itemData['online']) ||
      closed.has('ble') ||
      String(itemData['params'].addr).toLowerCase() !== address
    )
      continue
    thing.own = { ...own, ...world.behaviours.get(itemData['extra'].uiid)?.hear?.(call, own) }
  }
}

/**
 * Lets the simulated devices carry out the command in a Bluetooth advertisement, if there is one. Returns the last commands
 * that were received.
 */
export function hear(world: World, frame?: number[], companyId = 0): Heard[] {
  return hearCommand(world, frame && understand(frame, companyId))
}
/** Lets the devices carry out a command that was already read from an advertisement. Returns the last commands. */
export function hearCommand(world: World, command?: Omit<Heard, 'at'>): Heard[] {
  const heard = getHeard(world)
  if (!command) return heard
  obey(world, command)
  heard.unshift({ at: world.clock.now(), ...command })
  heard.splice(maxHeard)
  world.tell('panel', {})
  return heard
}
