import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { nameFailure } from '../../../connectivity/http/failure'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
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

/** Rooms and people change on other phones, and nobody tells this one: its pages ask when they open. */
export async function readHomes(): Promise<void> {
  const { apikey } = currentUserStore
  const list = await HomeHttp.httpReadHomeList().then(
    ({ data }) => data?.familyList,
    (error: unknown) => LogUtil.warn('homes ', nameFailure(error)),
  )
  if (!list || currentUserStore.apikey !== apikey) return
  void homeStore.saveHomeList(list)
  const current = list.find(({ id }) => id === homeStore.currentHome.id)
  if (current) void homeStore.saveCurrentHome(current)
  else reloadHome()
}

/** Puts what the user has arranged into its new order; what wasn't on the page keeps its place. */
export function mergeOrder(all: readonly string[], arranged: readonly string[]): string[] {
  const known = new Set(all)
  const next = arranged.filter((id) => known.has(id))
  const moving = new Set(next)
  return all.map((id) => (moving.has(id) ? next.shift()! : id))
}

/** For homes and rooms alike. */
export const longestName = 40
