import { reloadHome } from '../../../things/model/homepage'
import { type Home, homeStore, type Room } from '../../../things/model/HomeStore'

/** As it is now: other phones change homes too, and each load makes new records. Without an id the current one. */
export function findHome(id = homeStore.currentHome.id): Home | undefined {
  return homeStore.homeList.find((home) => home.id === id)
}

export const getRooms = (home: Home): Room[] =>
  [...(home.roomList ?? [])].sort((a, b) => (a.index ?? 0) - (b.index ?? 0))

/**
 * Shows at once what the cloud has accepted, on the record of this moment; the load that follows brings what others have
 * changed meanwhile.
 */
export async function changeHome(id: string, change: (home: Home) => Partial<Home>): Promise<void> {
  const home = findHome(id)
  if (home) await homeStore.updateHome({ ...home, ...change(home) })
  reloadHome()
}

/** For homes and rooms alike. */
export const longestName = 40
