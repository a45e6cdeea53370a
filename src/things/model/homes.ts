import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import { readWhole } from '../../connectivity/http/failure'
import { makeOnce } from '../changes/makeOnce'
import { ask } from './askCloud'
import { askForHomes } from './askForHomes'
import { reloadHome } from './homepage'
import { type Home, homeStore, type Room } from './HomeStore'

/** Finds a home as it is now: each load makes new records. Without an id it is the current home. */
export function findHome(id = homeStore.currentHome.id): Home | undefined {
  return homeStore.homeList.find((home) => home.id === id)
}

export const getRooms = (home: Home): Room[] =>
  [...(home.roomList ?? [])].sort((a, b) => (a.index ?? 0) - (b.index ?? 0))
/** Finds a room by its name, whatever its capital letters. `except`: the id of a room that doesn't count. */
export function findRoom({ roomList }: Home, name: string, except?: string): Room | undefined {
  const toPlain = (text: string) => text.trim().toLowerCase()
  return roomList?.find((room) => room.id !== except && toPlain(room.name) === toPlain(name))
}

/** Shows a change that the cloud has accepted, then loads the home again for what others have changed. */
export async function changeHome(id: string, change: (home: Home) => Partial<Home>): Promise<void> {
  const home = findHome(id)
  if (home) await homeStore.updateHome({ ...home, ...change(home) })
  reloadHome()
}

/** Reads the rooms of a home from the cloud. */
export async function readRooms(homeId: string): Promise<Room[]> {
  const home = (await askForHomes()).homes.find(({ id }) => id === homeId)
  if (!home) throw { error: 406 } // no longer shared
  return getRooms(home)
}

/**
 * Adds a room to a home, unless it has one of this name by now: the user may not have waited for an earlier try. Returns the
 * room, or undefined if that fails, which the user is told. `wish`: as for `makeOnce`.
 */
export async function createRoom(familyid: string, typed: string, wish: object): Promise<Room | undefined> {
  const name = typed.trim()
  const home = findHome(familyid)
  const earlier = home && findRoom(home, name)
  if (earlier) return earlier
  const create = () =>
    makeOnce<Room>(wish, {
      known: home?.roomList ?? [],
      read: () => readRooms(familyid),
      isIt: (room) => room.name === name,
      make: async () => readWhole(await HomeHttp.httpCreateRoom({ familyid, name }), ({ id }) => id),
    })
  const made = await ask(async () => ({ error: 0, room: await create() }))
  if (!made) return undefined
  const { room } = made
  // a load may have brought it already
  await changeHome(familyid, (home) => ({ roomList: [...getRooms(home).filter(({ id }) => id !== room.id), room] }))
  return room
}
