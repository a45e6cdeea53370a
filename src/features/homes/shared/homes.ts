import { reloadHome } from '../../../things/model/homepage'
import { type Home, homeStore, type Room } from '../../../things/model/HomeStore'

/** Finds a home as it is now: each load makes new records. Without an id it is the current home. */
export function findHome(id = homeStore.currentHome.id): Home | undefined {
  return homeStore.homeList.find((home) => home.id === id)
}

export const getRooms = (home: Home): Room[] =>
  [...(home.roomList ?? [])].sort((a, b) => (a.index ?? 0) - (b.index ?? 0))

/** Shows a change that the cloud has accepted, then loads the home again for what others have changed. */
export async function changeHome(id: string, change: (home: Home) => Partial<Home>): Promise<void> {
  const home = findHome(id)
  if (home) await homeStore.updateHome({ ...home, ...change(home) })
  reloadHome()
}

/** Applies to homes and rooms. */
export const maxNameLength = 40
