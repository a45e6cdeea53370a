import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { incompleteAnswer } from '../../connectivity/http/failure'
import { LogUtil } from '../../core/log/LogUtil'
import { isRecord } from '../../core/util/outside'
import { knownDevices } from '../model/knownDevices'
import type { Thing } from '../model/Thing'
import { world } from '../protocol/world'
import type { Params } from '../templates/template'

/** Parts of a device's record in the cloud, and where this phone keeps each. */
const knownParts = {
  params: (thing: Thing): unknown => thing.unwatchedParams,
  tags: (thing: Thing): unknown => thing.rawTags,
  userSetting: (thing: Thing): unknown => thing.userSetting,
  deviceFeature: (thing: Thing): unknown => thing.deviceFeature.getDeviceSceneList(),
  shareTo: (thing: Thing): unknown => thing.shareToUsers,
}
type Part = keyof typeof knownParts
const lists: readonly Part[] = ['deviceFeature', 'shareTo']
/** "tags", or an entry in it that the caller is about to change: "tags.rate". */
export type Piece = Part | `${'params' | 'tags' | 'userSetting'}.${string}`

type Asked = Pick<Thing, 'itemType' | 'deviceid'>
/** "tags.rate" → "tags" and "rate". */
const split = (piece: Piece): [Part, string?] => {
  const dot = piece.indexOf('.')
  return dot < 0 ? [piece as Part] : [piece.slice(0, dot) as Part, piece.slice(dot + 1)]
}
const isFilled = (value: unknown): boolean =>
  typeof value === 'object' && value !== null ? Object.keys(value).length > 0 : value !== undefined && value !== null

/** Whether this phone has a value for the piece. */
function wasKnown({ deviceid }: Asked, piece: Piece): boolean {
  const thing = knownDevices.find(deviceid)
  if (!thing) return false
  const [part, key] = split(piece)
  const value = knownParts[part](thing)
  return isFilled(key === undefined || !isRecord(value) ? value : value[key])
}
/** Whether the cloud's answer misses the piece. */
function lacks(item: Params, asked: Asked, piece: Piece): boolean {
  const [part, key] = split(piece)
  const value = item[part]
  if (!(lists.includes(part) ? Array.isArray(value) : isRecord(value))) return true
  return key !== undefined && !(key in value) && wasKnown(asked, piece)
}

/** Reads the devices' records from the cloud, by their ids. */
async function ask(things: readonly Asked[]): Promise<Map<string, Params>> {
  const asked = things.map(({ itemType, deviceid: id }) => ({ itemType, id }))
  const { thingList } = await ThingHttp.getSingleThing({ thingList: asked })
  return new Map(
    thingList.map(({ itemData }, place) => [
      itemData['deviceid'] ?? things[place]?.deviceid,
      structuredClone(itemData),
    ]),
  )
}

interface Answer {
  /** Complete records, by the devices' ids. */
  whole: Map<string, Params>
  /** Devices whose record lacks a part that this phone has known. */
  half: Set<string>
}
/** Sorts the cloud's records into whole ones, and ones that lack a known piece. */
async function read(things: readonly Asked[], pieces: readonly Piece[]): Promise<Answer> {
  const whole = await ask(things)
  const half = new Set<string>()
  for (const thing of things) {
    const item = whole.get(thing.deviceid)
    const missing = item ? pieces.filter((piece) => lacks(item, thing, piece)) : []
    if (missing.some((piece) => wasKnown(thing, piece))) {
      LogUtil.warn('readItem ', thing.deviceid, ' without ', missing)
      half.add(thing.deviceid)
      whole.delete(thing.deviceid)
    } else for (const [part] of missing.map(split)) item![part] = lists.includes(part) ? [] : {}
  }
  if (half.size) world.reloadHome() // this shows whether another phone has really deleted it
  return { whole, half }
}

/**
 * Reads a device's record from the cloud, with the parts that the caller needs. A missing part is returned empty, unless this
 * phone has known it: then the answer counts as incomplete. Throws the cloud's failure, `incompleteAnswer`, or error 405 for a
 * deleted device.
 */
export async function readItem(thing: Asked, ...pieces: readonly Piece[]): Promise<Params> {
  const { whole, half } = await read([thing], pieces)
  const item = whole.get(thing.deviceid)
  if (item) return item
  if (half.size) throw incompleteAnswer
  if (knownDevices.find(thing.deviceid)) world.reloadHome() // then the pages of the deleted device close
  throw { error: 405 }
}
/** Reads the records of many devices, by their ids. Deleted devices and incomplete records are left out. */
export const readItems = async (things: readonly Asked[], ...pieces: readonly Piece[]): Promise<Map<string, Params>> =>
  (await read(things, pieces)).whole
