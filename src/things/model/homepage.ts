import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import { LogUtil } from '../../core/log/LogUtil'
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

async function loadHome(): Promise<void> {
  const at = homepageWorld.getAt()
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
  await HomeHttp.readThingPages(current.id, (things) => isWanted() && ThingsStore.saveThings(things, load))
  if (isWanted()) ThingsStore.onFinishPage(load)
}

/** Loads the homes and the things of the current one. Calls during a load share one more load after it. */
export function homepage(): Promise<void> {
  if (running) {
    again = true
    return running
  }
  running = (async () => {
    do {
      again = false
      await loadHome()
    } while (again)
  })().finally(() => (running = undefined))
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
