import { runInAction } from 'mobx'
import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import type { ServerItem } from '../templates/template'
import { type Home, homeStore } from './HomeStore'
import { storeWorld } from './storeWorld'
import { ThingsStore } from './ThingsStore'

export const homepageWorld = {
  /** Whose home is asked for; a load that comes back for somebody else is thrown away. */
  getAt: (): string => '',
}

interface Reader {
  /** False once nobody waits for this load any more. */
  isWanted(): boolean
  /** Called with each answer of the cloud. */
  onProgress?(): void
}

/** Home and list change together: no home ever shows another one's things. */
export function showHome(home: Home, showList: () => void = () => undefined): void {
  runInAction(() => {
    if (home.id !== homeStore.currentHome.id) ThingsStore.empty()
    void homeStore.saveCurrentHome(home)
    showList()
  })
}

async function loadThings(home: Home, { isWanted, onProgress }: Reader): Promise<void> {
  const load = ThingsStore.beginLoad()
  const hasNothing = () => home.id !== homeStore.currentHome.id || !ThingsStore.thingsList.length
  const showBeginning = async (items: ServerItem[]) => {
    await storeWorld.loadTypes(items)
    if (isWanted() && hasNothing()) showHome(home, () => ThingsStore.showBeginning(load, items))
  }
  try {
    await HomeHttp.readThingPages(home.id, (things, isFirst, isLast) => {
      onProgress?.()
      ThingsStore.saveThings(things, load)
      if (isFirst && !isLast) showBeginning([...load.items]).catch(() => undefined) // the whole list asks again
    })
    await storeWorld.loadTypes(load.items)
    if (isWanted()) showHome(home, () => ThingsStore.onFinishPage(load))
  } catch (error) {
    if (isWanted() && home.id !== homeStore.currentHome.id) showHome(home)
    throw error
  } finally {
    ThingsStore.endLoad(load)
  }
}

/** Reads the homes and the things of the current one, once. Fails with the cloud's answer. */
export async function loadHome(reader: Reader): Promise<void> {
  const homes = await HomeHttp.httpReadHomeList()
  if (!reader.isWanted()) return
  if (homes.error !== 0 || !homes.data) throw homes
  reader.onProgress?.()
  const { familyList, currentFamilyId } = homes.data
  const current = familyList.find(({ id }) => id === currentFamilyId) ?? familyList[0]
  void homeStore.saveHomeList(familyList)
  if (!current) return ThingsStore.onFinishPage(ThingsStore.beginLoad()) // nothing, and that is all of it
  if (current.id === homeStore.currentHome.id) void homeStore.saveCurrentHome(current) // its rooms may be others
  await loadThings(current, reader)
}
