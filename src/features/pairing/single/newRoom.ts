import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { ask } from '../../../things/model/askCloud'
import { type Home, homeStore } from '../../../things/model/HomeStore'

const isSame = (one: string, other: string) => one.trim().toLowerCase() === other.trim().toLowerCase()

/** Returns the id of the home's room with this name, which is created if there is none. If that fails the user is told. */
export async function makeRoom(home: Home, name: string): Promise<string | undefined> {
  const known = home.roomList?.find((room) => isSame(room.name, name))
  if (known) return known.id
  const room = (await ask(() => HomeHttp.httpCreateRoom({ familyid: home.id, name: name.trim() })))?.data
  if (!room) return undefined
  const now = homeStore.homeList.find(({ id }) => id === home.id) ?? home
  await homeStore.updateHome({ ...now, roomList: [...(now.roomList ?? []), room] })
  return room.id
}
