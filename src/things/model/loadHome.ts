import { runInAction } from 'mobx'
import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import { toast } from '../../ui/toasts/ToastUtil'
import type { ServerItem } from '../templates/template'
import { askForHomes, type HomesAnswer } from './askForHomes'
import { type Home, homeStore, ownHome } from './HomeStore'
import { storeWorld } from './storeWorld'
import { ThingsStore } from './ThingsStore'

/** How a load reports to its caller, and learns that it is no longer needed. */
interface Reader {
  /** False once the user has left: what comes then is thrown away. */
  isWanted(): boolean
  /** Called with each answer of the cloud. */
  onProgress(): void
}

/** Makes a home the current one, together with its list: no home may show the things of another. */
export function showHome(home: Home, showList: () => void = () => undefined): void {
  runInAction(() => {
    if (home.id !== homeStore.currentHome.id) ThingsStore.empty()
    void homeStore.saveCurrentHome(home)
    showList()
  })
}

/** Requests the first page of a home's list early, before the app knows whether this is still the home to show. */
const requestEarly = (home: string) => ({ home, load: ThingsStore.beginLoad(), firstPage: HomeHttp.askAhead(home) })

/** Reads the things of a home, shows the first page soon if the list is empty, and then all. */
async function loadThings(
  home: Home,
  { load, firstPage }: ReturnType<typeof requestEarly>,
  reader: Reader,
): Promise<void> {
  const { isWanted, onProgress } = reader
  const isMoreShown = ({ length }: ServerItem[]) =>
    home.id === homeStore.currentHome.id && (ThingsStore.isShownWhole || ThingsStore.thingsList.length >= length)
  const showBeginning = async () => {
    const items = [...load.items]
    await storeWorld.loadTypes(items)
    if (isWanted() && !isMoreShown(items)) showHome(home, () => ThingsStore.showBeginning(load, items))
  }
  const showSoon = () => void showBeginning().catch(() => undefined) // a failure shows when the whole list is built
  const takePage = (things: ServerItem[], isFirst: boolean, isLast: boolean) => {
    onProgress()
    ThingsStore.saveThings(things, load)
    if (isFirst && !isLast) showSoon()
  }
  try {
    await HomeHttp.readThingPages(home.id, takePage, firstPage)
    await storeWorld.loadHomeTypes(load.items)
    if (isWanted()) showHome(home, () => ThingsStore.onFinishPage(load))
  } catch (error) {
    if (isWanted() && home.id !== homeStore.currentHome.id) showHome(home)
    if (load.items.length) showSoon()
    throw error
  }
}

/** The user's latest choice of a home. A load that began before must not undo it. */
export const chosenHome = {
  /** The id of the home to show next. The one that the cloud names may be another phone's choice. */
  next: '',
  /** The id of the home that the user is leaving or deleting: the app doesn't announce that it is gone. */
  leaving: '',
}

/** The number of the newest request whose answer was taken over: older answers that come later are ignored. */
let newestApplied = 0
/** Updates the stored homes from the cloud's answer; false when the current home isn't among them any more. */
export function takeHomes({ homes, asked }: HomesAnswer): boolean {
  if (asked > newestApplied) void homeStore.saveHomeList(homes)
  newestApplied = Math.max(newestApplied, asked)
  const current = homeStore.homeList.find(({ id }) => id === homeStore.currentHome.id)
  if (current) void homeStore.saveCurrentHome(current) // its rooms may be others
  return Boolean(current)
}

/** The current home of a user who has none, for example a guest whose only home is no longer shared. */
const noHome = {} as Home

/** Tells the user that a home was deleted, or is no longer shared. */
function announceGone({ id, name, familyType }: Home): void {
  if (id !== chosenHome.leaving) toast(familyType === ownHome ? 'HOME_GONE_DELETED' : 'HOME_GONE_SHARED', { name })
}

/**
 * Reads the homes and the things of the current one, once. The phone stays in its home as long as that exists, even if another
 * phone of the user opens another one. Throws the cloud's answer after a failure.
 */
export async function loadHome(reader: Reader): Promise<void> {
  const likely = chosenHome.next || homeStore.currentHome.id
  const begun = likely ? requestEarly(likely) : undefined
  const answer = await askForHomes()
  if (!reader.isWanted()) return
  reader.onProgress()
  const { homes, chosen } = answer
  const find = (wanted: string) => homes.find(({ id }) => id === wanted)
  const before = homeStore.currentHome
  const wished = find(chosenHome.next)
  if (!wished) chosenHome.next = ''
  const next = wished ?? find(before.id) ?? find(chosen) ?? homes[0]
  if (!takeHomes(answer) && before.id) {
    announceGone(before)
    showHome(next ?? noHome) // so that nothing of the former home can be seen or switched meanwhile
  }
  if (!next) return ThingsStore.onFinishPage(ThingsStore.beginLoad()) // an empty list that counts as complete
  const isWanted = () => reader.isWanted() && (!wished || wished.id === chosenHome.next)
  await loadThings(next, begun?.home === next.id ? begun : requestEarly(next.id), { ...reader, isWanted })
  if (next.id === chosenHome.next) chosenHome.next = ''
}
