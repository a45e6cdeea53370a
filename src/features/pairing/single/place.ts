import { type Home, homeStore, type Room } from '../../../things/model/HomeStore'

/** Where the device is to stand: one room and one other home at most. */
export interface Place {
  home?: string
  room?: string
  /** The other home whose rooms are offered. */
  shown?: string
}

export const getOtherHomes = (): Home[] => homeStore.ownHomeList.filter(({ id }) => id !== homeStore.currentHome.id)
/** The other home whose rooms are offered: the first, until the user has tapped one. */
export function getShownHome({ shown }: Place): Home | undefined {
  const others = getOtherHomes()
  return others.find(({ id }) => id === shown) ?? others[0]
}

export function getFirstPlace({ familyid, roomid }: { familyid?: string; roomid?: string } = {}): Place {
  const has = ({ id, roomList }: Home) =>
    familyid ? id === familyid : roomList?.some((room: Room) => room.id === roomid)
  const home = getOtherHomes().find(has)?.id
  return { home, room: roomid || undefined, shown: home }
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
