import { type Home, homeStore, type Room } from '../../../things/model/HomeStore'

/** The room and the home that the user has chosen for the device. Without `home` it stays in the current one. */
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

/** The choice with which the page begins: where the device is already. */
export function getFirstPlace({ familyid, roomid }: { familyid?: string; roomid?: string } = {}): Place {
  const has = ({ id, roomList }: Home) =>
    familyid ? id === familyid : roomList?.some((room: Room) => room.id === roomid)
  const home = getOtherHomes().find(has)?.id
  return { home, room: roomid || undefined, shown: home }
}

/** Chooses another home, or the current one if that home was chosen already. The room has to be chosen anew. */
export const tapHome = (place: Place, id: string): Place => ({
  home: place.home === id ? undefined : id,
  room: undefined,
  shown: id,
})
/** Chooses a room and its home; the same room again means no room. Rooms of the current home come without `home`. */
export const tapRoom = (place: Place, id: string, home?: string): Place => ({
  ...place,
  home,
  room: place.room === id ? undefined : id,
})
