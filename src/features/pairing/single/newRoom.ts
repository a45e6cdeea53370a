import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { readWhole } from '../../../connectivity/http/failure'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { askForHomes } from '../../../things/model/askForHomes'
import { type Home, homeStore, type Room } from '../../../things/model/HomeStore'
import { getUsualRooms } from '../../../things/model/usualRooms'
import type { Place } from './place'

/** A room that is made with "Done" has its home and its name in place of an id. */
const mark = 'new'
const createId = (home: Home, name: string) => JSON.stringify([mark, home.id, name])
function readId(room = ''): { familyid: string; name: string } | undefined {
  if (!room.startsWith(`["${mark}",`)) return undefined
  const [, familyid, name] = JSON.parse(room) as [string, string, string]
  return { familyid, name }
}
const isSame = (one: string, other: string) => one.trim().toLowerCase() === other.trim().toLowerCase()

/** A typed name may be that of a room which is there. */
export const getRoomId = (home: Home, name: string): string =>
  home.roomList?.find((room) => isSame(room.name, name))?.id ?? createId(home, name.trim())

/** Somebody has only begun to name them: the next device may stand in another one. */
const fewRooms = 2
/**
 * What a home offers: its rooms, and the one that the user has named. While there are few, also those that most homes have.
 */
export function getRoomsOnOffer(home: Home, chosen?: string): Room[] {
  const rooms = home.roomList ?? []
  const named = readId(chosen)
  const usual = getUsualRooms()
  const missing = usual.filter((one) => !rooms.some(({ name }) => isSame(name, one)))
  const hasJustUsual = missing.length + rooms.length === usual.length
  const names = isOwn(home) && hasJustUsual && rooms.length <= fewRooms ? missing : []
  if (named?.familyid === home.id && !names.includes(named.name)) names.push(named.name)
  return [...rooms, ...names.map((name) => ({ id: createId(home, name), name }))]
}
export const isOwn = (home: Home): boolean => homeStore.ownHomeList.some(({ id }) => id === home.id)

const make = async (familyid: string, name: string): Promise<Room> =>
  readWhole(await HomeHttp.httpCreateRoom({ familyid, name }), ({ id }) => id)
/** The room as it is now: another phone, or a try whose answer was lost, may have made it. */
async function findOrMake(familyid: string, name: string): Promise<Room> {
  const { homes } = await askForHomes()
  const known = homes.find(({ id }) => id === familyid)?.roomList?.find((room) => isSame(room.name, name))
  const room = known ?? (await make(familyid, name))
  const home = homeStore.homeList.find(({ id }) => id === familyid)
  const others = home?.roomList?.filter(({ id }) => id !== room.id) ?? []
  if (home) await homeStore.updateHome({ ...home, roomList: [...others, room] })
  return room
}

/** The place with a room that exists; nothing when it can't be made now, which is told. */
export async function makeRoom(place: Place): Promise<Place | undefined> {
  const wanted = readId(place.room)
  if (!wanted) return place
  try {
    return { ...place, room: (await findOrMake(wanted.familyid, wanted.name)).id }
  } catch (error) {
    HttpErrorCodes.interceptorWithV2(error)
    return undefined
  }
}
