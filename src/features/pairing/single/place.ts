import { type Home, homeStore, type Room } from '../../../things/model/HomeStore'

/** Where the device is to stand: one room and one other home at most. */
export interface Place {
  home?: string
  room?: string
  /** The other home whose rooms are offered. */
  shown?: string
}

export const getOtherHomes = (): Home[] => homeStore.ownHomeList.filter(({ id }) => id !== homeStore.currentHome.id)
const getRoomsOf = (id?: string): Room[] => getOtherHomes().find((home) => home.id === id)?.roomList ?? []
export const getOtherRooms = ({ shown }: Place): Room[] => getRoomsOf(shown)

export function getFirstPlace({ familyid, roomid }: { familyid?: string; roomid?: string } = {}): Place {
  const others = getOtherHomes()
  const home = others.find(({ id }) => id === familyid)?.id
  return { home, room: roomid, shown: home ?? others[0]?.id }
}

/** Another home takes the choice of a room with it. */
export const tapHome = (place: Place, id: string): Place => ({
  home: place.home === id ? undefined : id,
  room: undefined,
  shown: id,
})
/** A room of another home chooses that home, too; one of this home leaves the device here. */
export const tapRoom = (place: Place, id: string, home?: string): Place => ({
  ...place,
  home,
  room: place.room === id ? undefined : id,
})
