import {
  action,
  autorun,
  compareStructural,
  computed,
  observable,
  observableRef,
  observableShallow,
  runInAction,
} from 'mobx'
import type { Home } from '../../connectivity/homes/records'
import { GAManager } from '../../connectivity/statistics/GAManager'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { toList } from '../../core/util/outside'
import { readHomeRecords } from './homeRecords'

export type { Home, Room } from '../../connectivity/homes/records'
/** The `familyType` of homes that the user owns; other homes are shared with them. */
export const ownHome = 1

/** The store's values at the start, and again after a sign-out. */
const initialValues = {
  currentHome: {} as Home,
  homeList: [] as Home[],
  isHideOfflineThing: null as boolean | null,
  isSwitchToListStyle: true,
  readTopArticlePageIds: [] as string[],
  currentRoomIdMap: {} as Record<string, string>,
  tmpHome: undefined as Home | undefined,
}

/** The fields that are stored, with their key and how they are read. If nothing can be read, the initial value stays. */
const storedFields = {
  currentHome: ['STORE_KEY_CURRENT_HOME', (value) => readOwn([value])?.[0]],
  homeList: ['STORE_KEY_HOME_LIST', (value) => readOwn(value)],
  isHideOfflineThing: ['STORE_KEY_IS_HIDE_OFFLINE_THING', (value) => value as boolean | null],
  isSwitchToListStyle: ['STORE_KEY_IS_SWITCH_TO_LIST_STYLE', (value) => value as boolean | null],
  readTopArticlePageIds: ['STORE_KEY_READ_TOP_ARTICLE_PAGEIDS', (value) => toList<string>(value)],
} satisfies {
  [K in keyof typeof initialValues]?: [
    key: string,
    read: (value: unknown) => (typeof initialValues)[K] | null | undefined,
  ]
}
type StoredName = keyof typeof storedFields
const storedNames = Object.keys(storedFields) as StoredName[]

/** Reads stored homes, but only for a signed-in user: an interrupted sign-out may have left them. */
const readOwn = (homes: unknown): Home[] | undefined => (currentUserStore.at ? readHomeRecords(homes) : undefined)
const save = <K extends StoredName>(name: K, value: (typeof initialValues)[K]): Promise<void> =>
  DataStorageUtils.save(storedFields[name][0], value)

/** The user's homes, and how the home tab shows the current one. */
class Store {
  @observableRef accessor currentHome = initialValues.currentHome
  @observableShallow accessor homeList = initialValues.homeList
  @observable accessor isHideOfflineThing = initialValues.isHideOfflineThing
  @observable accessor isSwitchToListStyle = initialValues.isSwitchToListStyle
  @observableShallow accessor readTopArticlePageIds = initialValues.readTopArticlePageIds
  /** The room that is chosen in each home, by the home's id. */
  @observableRef accessor currentRoomIdMap = initialValues.currentRoomIdMap
  /** The working copy of the home that the home and room screens edit. */
  @observableRef accessor tmpHome = initialValues.tmpHome
  private reactions: (() => void)[] = []

  @computed get ownHomeList(): Home[] {
    return this.homeList.filter(({ familyType }) => familyType === ownHome)
  }
  get STORE_KEY_DEFAULT_ROOM_ID_MAP(): string {
    return `${StorageKeys.SELECT_HOME_KEY}_${currentUserStore.apikey}`
  }

  async init(): Promise<void> {
    try {
      const load = async (name: StoredName) => [name, await DataStorageUtils.get(storedFields[name][0])] as const
      const stored = await Promise.all(storedNames.map(load))
      runInAction(() => {
        for (const [name, value] of stored)
          Object.assign(this, { [name]: storedFields[name][1](value) ?? initialValues[name] })
      })
      this.startReactions()
    } catch (error) {
      LogUtil.error('homeStore ', 'init ', (error as Error).message)
    }
  }

  /** Reads the chosen rooms whenever the user changes, and reports the settings to the statistics. */
  private startReactions(): void {
    for (const stop of this.reactions) stop()
    const report = GAManager.setUserInfoToGoogleAnalytics
    this.reactions = [
      autorun(() => void this.readRooms(this.STORE_KEY_DEFAULT_ROOM_ID_MAP)),
      autorun(() => report('USER_FAMILY_NUMBER', String(this.homeList.length))),
      autorun(() => report('USER_HIDE_OFFLINEDEVICE', this.isHideOfflineThing ? 'hide' : 'show')),
      autorun(() => report('USER_VIEW_TYPE', this.isSwitchToListStyle ? 'list' : 'block')),
    ]
  }
  private async readRooms(key: string): Promise<void> {
    const rooms = (await DataStorageUtils.get<Record<string, string>>(key)) ?? {}
    if (key === this.STORE_KEY_DEFAULT_ROOM_ID_MAP) runInAction(() => (this.currentRoomIdMap = rooms))
  }

  /** Whether the user is a guest in the current home, not its owner. */
  isCurrentHomeMember(): boolean {
    return this.currentHome.familyType !== ownHome
  }
  getCurrentRoom(): string | undefined {
    return this.currentRoomIdMap[this.currentHome.id]
  }

  @action saveCurrentHome(home: Home): Promise<void> {
    if (compareStructural(home, this.currentHome)) return Promise.resolve() // it is stored
    this.currentHome = home
    return save('currentHome', home)
  }
  @action saveHomeList(list: Home[]): Promise<void> {
    if (compareStructural(list, this.homeList)) return Promise.resolve()
    this.homeList = list
    return save('homeList', list)
  }
  async saveCurrentHomeById(id: string): Promise<void> {
    const home = this.homeList.find((one) => one.id === id)
    if (home) await this.logFailure('saveCurrentHomeById', () => this.saveCurrentHome(home))
  }
  async updateHome(home: Home): Promise<void> {
    if (home.id === this.currentHome.id) await this.saveCurrentHome(home)
    runInAction(() => (this.tmpHome = { ...home }))
    if (this.homeList.some(({ id }) => id === home.id))
      await this.saveHomeList(this.homeList.map((one) => (one.id === home.id ? { ...home } : one)))
  }
  /** Removes a home from the app's list, after it was deleted or left. */
  async deleteHomeById(id: string): Promise<void> {
    const rest = this.homeList.filter((home) => home.id !== id)
    if (rest.length < this.homeList.length) await this.logFailure('deleteHomeById', () => this.saveHomeList(rest))
  }
  private async logFailure(what: string, work: () => Promise<void>): Promise<void> {
    await work().catch((error: Error) => LogUtil.error('homeStore ', what, ' ', error.message))
  }

  /** Sets whether the home tab shows devices as rows; otherwise they are cards. */
  @action saveIsSwitchToListStyle(flag: boolean): Promise<void> {
    this.isSwitchToListStyle = flag
    return save('isSwitchToListStyle', flag)
  }
  @action saveIsHideOfflineThing(flag: boolean): Promise<void> {
    this.isHideOfflineThing = flag
    return save('isHideOfflineThing', flag)
  }
  /** Remembers that the user has read this pinned article, so that it is no longer announced. */
  @action saveReadTopArticlePageIds(pageId: string): Promise<void> {
    if (!this.readTopArticlePageIds.includes(pageId)) this.readTopArticlePageIds.push(pageId)
    const [key, read] = storedFields.readTopArticlePageIds
    return DataStorageUtils.change(key, (ids) => [...new Set([...read(ids), pageId])])
  }
  @action saveSelectRoomToLocal(roomId: string): Promise<void> {
    this.currentRoomIdMap = { ...this.currentRoomIdMap, [this.currentHome.id]: roomId }
    return DataStorageUtils.update(this.STORE_KEY_DEFAULT_ROOM_ID_MAP, { [this.currentHome.id]: roomId })
  }

  /** Before another account signs in: deletes what is shown and what is stored. */
  async clear(): Promise<void> {
    runInAction(() => Object.assign(this, initialValues))
    await Promise.all(storedNames.map((name) => DataStorageUtils.delete(storedFields[name][0])))
  }
}

export const homeStore = new Store()

/** The name of the home's owner. */
export function getHomeOwner({ familyType, sharedBy }: Home): string {
  const owner = (familyType === ownHome ? currentUserStore : (sharedBy ?? {})) as Record<string, string | undefined>
  return owner['nickname'] || owner['phoneNumber'] || owner['email'] || owner['wxNickname'] || ''
}
/** "My home · Ana": a shared home says whose it is, as all new homes have the same name. */
export function nameHome(home: Home): string {
  const { name = '', familyType } = home
  const owner = familyType === ownHome ? '' : getHomeOwner(home)
  return owner && !name.includes(owner) ? `${name} · ${owner}` : name
}
/** The name of the home with this id; `otherwise` if the home isn't known. */
export function nameHomeOf(id: string | undefined, otherwise = ''): string {
  const home = homeStore.homeList.find((one) => one.id === id)
  return home ? nameHome(home) : otherwise
}

/** The name of a thing's room, or of its home if that isn't the current one. */
export function getPlaceName({ familyid, roomid }: { familyid?: string; roomid?: string }): string | undefined {
  const { id, roomList } = homeStore.currentHome
  const room = familyid === id ? roomList?.find((one) => one.id === roomid) : undefined
  return room?.name ?? (nameHomeOf(familyid) || undefined)
}
