import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import { LogUtil } from '../../core/log/LogUtil'
import { recentReports } from '../protocol/recentReports'
import { homeStore } from './HomeStore'
import { ThingsStore } from './ThingsStore'

let running: Promise<void> | undefined
let again = false

/** Whose home is asked for; a load that comes back for somebody else is thrown away. */
export const homepageWorld = {
  getAt: (): string => '',
  /** Completes when things can be built; who has just signed in may be quicker than that. */
  loadTypes: async (): Promise<void> => undefined,
}

async function loadHome(at: string): Promise<void> {
  const isWanted = () => homepageWorld.getAt() === at
  const [homes] = await Promise.all([HomeHttp.httpReadHomeList(), homepageWorld.loadTypes()])
  if (!isWanted()) return
  if (homes.error !== 0 || !homes.data) throw homes
  const { familyList, currentFamilyId } = homes.data
  const current = familyList.find(({ id }) => id === currentFamilyId) ?? familyList[0]
  void homeStore.saveHomeList(familyList)
  if (!current) return
  void homeStore.saveCurrentHome(current)
  const load = ThingsStore.beginLoad()
  try {
    await HomeHttp.readThingPages(current.id, (things) => isWanted() && ThingsStore.saveThings(things, load))
    if (isWanted()) ThingsStore.onFinishPage(load)
  } finally {
    recentReports.end() // a list that never came needs none
  }
}

/** Loads until the newest wish is met: that of somebody who asked meanwhile, or of a user with a new token. */
async function loadNewest(): Promise<void> {
  again = false
  const at = homepageWorld.getAt()
  const isOutdated = () => again || !['', at].includes(homepageWorld.getAt())
  await loadHome(at).catch((error: unknown) => {
    if (!isOutdated()) throw error
  })
  if (isOutdated()) await loadNewest()
}

/** Loads the homes and the things of the current one. Calls during a load share one more load after it. */
export function homepage(): Promise<void> {
  if (running) {
    again = true
    return running
  }
  running = loadNewest().finally(() => (running = undefined))
  return running
}

let soon: ReturnType<typeof setTimeout> | undefined
const gatherTime = 300

/** For reports that come in flocks: one load for all of them. */
export function reloadHome(): void {
  clearTimeout(soon)
  soon = setTimeout(() => {
    homepage().catch((error: { error?: number }) => LogUtil.warn('homepage ', 'reload ', error?.error))
  }, gatherTime)
}
