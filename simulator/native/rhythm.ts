import { crc32 } from 'node:zlib'
import type { LanHandler } from '../http/sim'
import type { Params } from '../world/types'
import { getAddress, isOnLan } from './lan'

const port = 8085
/** The first bytes of each frame. */
const magic = 0x55aa

/** Reads a frame of a light show; undefined if it is incomplete. */
function readFrame(datagram: string): Params | undefined {
  const frame = Buffer.from(datagram, 'base64')
  if (frame.length < 10 || frame.readUInt16BE(0) !== magic) return undefined
  const end = 6 + frame.readUInt32BE(2)
  if (frame.length !== end + 4 || crc32(frame.subarray(2, end)) !== frame.readUInt32BE(end)) return undefined
  return JSON.parse(frame.subarray(6, end).toString('latin1')) as Params
}

/** Turns a colour's x and y, which lamps get, into a CSS colour. */
function toColor(x: number, y: number): string {
  const [X, Z] = [x / y, (1 - x - y) / y]
  const linear = [3.2406 * X - 1.5372 - 0.4986 * Z, -0.9689 * X + 1.8758 + 0.0415 * Z, 0.0557 * X - 0.204 + 1.057 * Z]
  const most = Math.max(...linear)
  return `rgb(${linear.map((part) => Math.round(255 * Math.max(0, part / most) ** (1 / 2.2))).join(' ')})`
}

/** Shows a frame on a lamp, if the lamp has joined this show and plays it now. */
const lan: LanHandler = ({ address, port: to, datagram }, world) => {
  if (to !== port || !datagram) return undefined
  const thing = world.things.find((one) => isOnLan(one) && getAddress(one) === address)
  if (!thing) return undefined
  const show = thing.itemData['params'].rhythmLive
  const frame = readFrame(datagram)
  // the lamp's own part of the frame, by its number in the show
  const own = frame?.['rd'].find((one: Params) => one['rid'] === show?.gid)
  if (show?.on === 1 && frame?.['token'] === show.token && own) {
    const [x, y, , brightness] = own.cd
    show.seq = frame!['seq']
    show.shown = { strength: brightness / 1023, color: toColor(x / 10_000, y / 10_000) }
    world.tell('panel', {})
  }
  return Promise.resolve({ status: 200, body: '' })
}

/** Receives the datagrams with which a phone plays a light show. */
export default { lan }
