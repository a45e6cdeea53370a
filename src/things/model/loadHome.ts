import { runInAction } from 'mobx'
import { HomeHttp, type PagePlace } from '../../connectivity/homes/HomeHttp'
import { toast } from '../../ui/toasts/ToastUtil'
import type { ServerItem } from '../templates/template'
import { askForHomes, type HomesAnswer } from './askForHomes'
import { type Home, homeStore, ownHome } from './HomeStore'
import { storeWorld } from './storeWorld'
import { type Load, ThingsStore } from './ThingsStore'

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

/** One try at a home's list. */
interface Try {
  home: string
  load: Load
  place: PagePlace
  heard: number
}
let latest: Try | undefined
/** For so long the pages that have come still count, as all reports since are known. */
const young = 30_000

/** A large home never comes whole over a network that breaks now and then, unless a try goes on where the last one ended. */
function beginTry(home: string): Try {
  const before = latest
  const isBegun = before?.home === home && before.place.count > 0
  const goesOn = isBegun && Date.now() - before.heard < young && ThingsStore.isNewest(before.load)
  const load = goesOn ? before.load : ThingsStore.beginLoad()
  const place = goesOn ? { ...before.place } : HomeHttp.askAhead(home)
  return (latest = { home, load, place, heard: Date.now() })
}
function endTry(own: Try): void {
  if (latest !== own) return
  latest = undefined
  ThingsStore.endLoad(own.load)
}

/** Answers from when on the list is true. */
async function loadThings(home: Home, own: Try, { isWanted, onProgress }: Reader): Promise<number> {
  const { load, place } = own
  const hasMore = ({ length }: ServerItem[]) =>
    home.id === homeStore.currentHome.id && (ThingsStore.isWhole || ThingsStore.thingsList.length >= length)
  const showBeginning = async () => {
    const items = [...load.items]
    await storeWorld.loadTypes(items)
    if (isWanted() && !hasMore(items)) showHome(home, () => ThingsStore.showBeginning(load, items))
  }
  const showSoon = () => void showBeginning().catch(() => undefined) // the whole list asks again
  const takePage = (things: ServerItem[], isFirst: boolean, isLast: boolean) => {
    if (latest !== own) throw new Error('another try goes on')
    own.heard = Date.now()
    onProgress?.()
    ThingsStore.saveThings(things, load)
    if (isFirst && !isLast) showSoon()
  }
  try {
    await HomeHttp.readThingPages(home.id, takePage, place)
    await storeWorld.loadHomeTypes(load.items)
    if (isWanted()) showHome(home, () => ThingsStore.onFinishPage(load))
    endTry(own)
    return load.begun
  } catch (error) {
    if (isWanted() && home.id !== homeStore.currentHome.id) showHome(home)
    if (!place.count) endTry(own)
    else {
      showSoon()
      setTimeout(() => endTry(own), young)
    }
    throw error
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

/** Who was a guest alone has none left. */
const noHome = {} as Home

function tellThatGone({ id, name, familyType }: Home): void {
  if (id !== ownWish.parting) toast(familyType === ownHome ? 'HOME_GONE_DELETED' : 'HOME_GONE_SHARED', { name })
}

/**
 * Reads the homes and the things of the current one, once. The phone stays in its home as long as there is this home:
 * somebody else may use the same account in another one. Answers from when on the list is true, or fails with the cloud's
 * answer.
 */
export async function loadHome(reader: Reader): Promise<number> {
  const likely = ownWish.home || homeStore.currentHome.id
  const begun = likely ? beginTry(likely) : undefined // its things are asked for beside the homes
  const answer = await askForHomes().catch((error: unknown) => {
    if (begun && !begun.place.count) endTry(begun)
    throw error
  })
  const { homes, chosen } = answer
  if (!reader.isWanted()) {
    if (begun) endTry(begun)
    return 0
  }
  reader.onProgress?.()
  const find = (wanted: string) => homes.find(({ id }) => id === wanted)
  const before = homeStore.currentHome
  const wished = find(ownWish.home)
  if (!wished) ownWish.home = ''
  const next = wished ?? find(before.id) ?? find(chosen) ?? homes[0]
  if (!takeHomes(answer) && before.id) {
    tellThatGone(before)
    showHome(next ?? noHome) // nothing of the other one may be seen or switched meanwhile
  }
  if (!next) {
    ThingsStore.onFinishPage(ThingsStore.beginLoad()) // nothing, and that is all of it
    return Date.now()
  }
  const isWanted = () => reader.isWanted() && (!wished || wished.id === ownWish.home)
  const own = begun?.home === next.id ? begun : beginTry(next.id)
  const since = await loadThings(next, own, { ...reader, isWanted })
  if (next.id === ownWish.home) ownWish.home = ''
  return since
}
