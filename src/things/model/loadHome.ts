import { runInAction } from 'mobx'
import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import { I18n } from '../../core/texts/I18n'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import type { ServerItem } from '../templates/template'
import { askForHomes, type HomesAnswer } from './homeRecords'
import { type Home, homeStore, ownHome } from './HomeStore'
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
  /** Awaited once it is known which home's things to ask for. */
  beforeThings?(): Promise<void>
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

/** What the user does here, for the loads that cross it. */
export const ownWish = {
  /** The home that was asked for. The cloud's choice may be that of another phone, so it doesn't tell. */
  home: '',
  /** The home that is being left or deleted: nobody has to be told that it is gone. */
  parting: '',
}

let taken = 0
/** Takes over what the cloud knows of the homes; false when the current one isn't among them any more. */
export function takeHomes({ homes, asked }: HomesAnswer): boolean {
  if (asked > taken) void homeStore.saveHomeList(homes)
  taken = Math.max(taken, asked)
  const current = homeStore.homeList.find(({ id }) => id === homeStore.currentHome.id)
  if (current) void homeStore.saveCurrentHome(current) // its rooms may be others
  return Boolean(current)
}

function tellThatGone({ id, name, familyType }: Home): void {
  if (id !== ownWish.parting)
    ToastUtil.showToast(I18n.t(familyType === ownHome ? 'HOME_GONE_DELETED' : 'HOME_GONE_SHARED', { name }))
}

/**
 * Reads the homes and the things of the current one, once. The phone stays in its home as long as there is this home:
 * somebody else may use the same account in another one. Fails with the cloud's answer.
 */
export async function loadHome(reader: Reader): Promise<void> {
  const answer = await askForHomes()
  const { homes, chosen } = answer
  if (!reader.isWanted()) return
  reader.onProgress?.()
  const find = (wanted: string) => homes.find(({ id }) => id === wanted)
  const before = homeStore.currentHome
  const wished = find(ownWish.home)
  if (!wished) ownWish.home = ''
  const next = wished ?? find(before.id) ?? find(chosen) ?? homes[0]
  if (!takeHomes(answer) && before.id) {
    tellThatGone(before)
    if (next) showHome(next) // nothing of the other one may be seen or switched meanwhile
  }
  if (!next) return ThingsStore.onFinishPage(ThingsStore.beginLoad()) // nothing, and that is all of it
  const isWanted = () => reader.isWanted() && (!wished || wished.id === ownWish.home)
  await reader.beforeThings?.()
  await loadThings(next, { ...reader, isWanted })
  if (next.id === ownWish.home) ownWish.home = ''
}
