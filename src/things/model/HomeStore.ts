import { action, autorun, computed, observable, observableRef, observableShallow, runInAction } from 'mobx'
import type { Home } from '../../connectivity/homes/records'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { readHomeRecords } from './homeRecords'

export type { Home, Room } from '../../connectivity/homes/records'
export const ownHome = 1

const keys = {
  currentHome: 'STORE_KEY_CURRENT_HOME',
  homeList: 'STORE_KEY_HOME_LIST',
  isHideOfflineThing: 'STORE_KEY_IS_HIDE_OFFLINE_THING',
  isSwitchToListStyle: 'STORE_KEY_IS_SWITCH_TO_LIST_STYLE',
  readTopArticlePageIds: 'STORE_KEY_READ_TOP_ARTICLE_PAGEIDS',
} as const
const noHome = {} as Home
const asList = <T>(value: unknown): T[] => (Array.isArray(value) ? (value as T[]) : [])

/** What the store asks of the signed-in user and of analytics; filled by the composition root. */
export const homeWorld = {
  getUserApikey: (): string => '',
  setUserInfoToGoogleAnalytics: (_key: string, _value: string): void => undefined,
}

/** The user's homes, and how the home tab shows the current one. */
class Store {
  @observableRef accessor currentHome: Home = noHome
  @observableShallow accessor homeList: Home[] = []
  @observable accessor isHideOfflineThing: boolean | null = null
  @observable accessor isSwitchToListStyle = true
  @observableShallow accessor readTopArticlePageIds: string[] = []
  @observableRef accessor currentRoomIdMap: Record<string, string> = {}
  /** Working copies of the home and room screens. */
  @observableRef accessor tmpHome: Home | undefined = undefined
  private reactions: (() => void)[] = []

  @computed get ownHomeList(): Home[] {
    return this.homeList.filter(({ familyType }) => familyType === ownHome)
  }
  get STORE_KEY_DEFAULT_ROOM_ID_MAP(): string {
    return `${StorageKeys.SELECT_HOME_KEY}_${homeWorld.getUserApikey()}`
  }

  async init(): Promise<void> {
    try {
      const stored = await Promise.all(Object.values(keys).map((key) => DataStorageUtils.get(key)))
      const [currentHome, homeList, hideOffline, listStyle, readIds] = stored
      runInAction(() => {
        const isSignedIn = Boolean(currentUserStore.at) // what a broken-off sign-out has left is nobody's
        this.currentHome = (isSignedIn && readHomeRecords([currentHome])[0]) || noHome
        this.homeList = isSignedIn ? readHomeRecords(homeList) : []
        this.isHideOfflineThing = hideOffline
        this.isSwitchToListStyle = listStyle ?? true
        this.readTopArticlePageIds = asList(readIds)
      })
      this.watch()
    } catch (error) {
      LogUtil.error('homeStore ', 'init ', (error as Error).message)
    }
  }

  private watch(): void {
    for (const stop of this.reactions) stop()
    const tell = homeWorld.setUserInfoToGoogleAnalytics
    this.reactions = [
      autorun(() => void this.readRooms(this.STORE_KEY_DEFAULT_ROOM_ID_MAP)),
      autorun(() => tell('USER_FAMILY_NUMBER', String(this.homeList.length))),
      autorun(() => tell('USER_HIDE_OFFLINEDEVICE', this.isHideOfflineThing ? 'hide' : 'show')),
      autorun(() => tell('USER_VIEW_TYPE', this.isSwitchToListStyle ? 'list' : 'block')),
    ]
  }
  private async readRooms(key: string): Promise<void> {
    const rooms = (await DataStorageUtils.get<Record<string, string>>(key)) ?? {}
    if (key === this.STORE_KEY_DEFAULT_ROOM_ID_MAP) runInAction(() => (this.currentRoomIdMap = rooms))
  }

  isCurrentHomeMember(): boolean {
    return this.currentHome.familyType !== ownHome
  }
  getCurrentRoom(): string | undefined {
    return this.currentRoomIdMap[this.currentHome.id]
  }

  @action saveCurrentHome(home: Home): Promise<void> {
    this.currentHome = home
    return DataStorageUtils.save(keys.currentHome, home)
  }
  @action saveHomeList(list: Home[]): Promise<void> {
    this.homeList = list
    return DataStorageUtils.save(keys.homeList, list)
  }
  async saveCurrentHomeById(id: string): Promise<void> {
    const home = this.homeList.find((one) => one.id === id)
    if (home) await this.logged('saveCurrentHomeById', () => this.saveCurrentHome(home))
  }
  async updateHome(home: Home): Promise<void> {
    if (home.id === this.currentHome.id) await this.saveCurrentHome(home)
    runInAction(() => (this.tmpHome = { ...home }))
    if (this.homeList.some(({ id }) => id === home.id))
      await this.saveHomeList(this.homeList.map((one) => (one.id === home.id ? { ...home } : one)))
  }
  async deleteHomeById(id: string): Promise<void> {
    const rest = this.homeList.filter((home) => home.id !== id)
    if (rest.length < this.homeList.length) await this.logged('deleteHomeById', () => this.saveHomeList(rest))
  }
  private async logged(what: string, work: () => Promise<void>): Promise<void> {
    await work().catch((error: Error) => LogUtil.error('homeStore ', what, ' ', error.message))
  }

  @action saveIsSwitchToListStyle(flag: boolean): Promise<void> {
    this.isSwitchToListStyle = flag
    return DataStorageUtils.save(keys.isSwitchToListStyle, flag)
  }
  @action saveIsHideOfflineThing(flag: boolean): Promise<void> {
    this.isHideOfflineThing = flag
    return DataStorageUtils.save(keys.isHideOfflineThing, flag)
  }
  @action saveReadTopArticlePageIds(pageId: string): Promise<void> {
    if (!this.readTopArticlePageIds.includes(pageId)) this.readTopArticlePageIds.push(pageId)
    return DataStorageUtils.save(keys.readTopArticlePageIds, [...this.readTopArticlePageIds])
  }
  @action saveSelectRoomToLocal(roomId: string): Promise<void> {
    this.currentRoomIdMap = { ...this.currentRoomIdMap, [this.currentHome.id]: roomId }
    return DataStorageUtils.save(this.STORE_KEY_DEFAULT_ROOM_ID_MAP, this.currentRoomIdMap)
  }

  /** For the next account nothing is left, neither shown nor stored. */
  async clear(): Promise<void> {
    runInAction(() => {
      this.currentHome = noHome
      this.homeList = []
      this.isHideOfflineThing = null
      this.isSwitchToListStyle = true
      this.readTopArticlePageIds = []
      this.currentRoomIdMap = {}
      this.tmpHome = undefined
    })
    await Promise.all(Object.values(keys).map((key) => DataStorageUtils.delete(key)))
  }
}

export const homeStore = new Store()

/** Whoever the home belongs to, by the name that they go by. */
export function getHomeOwner({ familyType, sharedBy }: Home): string {
  const owner = (familyType === ownHome ? currentUserStore : (sharedBy ?? {})) as Record<string, string | undefined>
  return owner['nickname'] || owner['phoneNumber'] || owner['email'] || owner['wxNickname'] || ''
}
/** "My home · Ana": every new home has the same name, so that of somebody else says whose it is. */
export function nameHome(home: Home): string {
  const { name = '', familyType } = home
  const owner = familyType === ownHome ? '' : getHomeOwner(home)
  return owner && !name.includes(owner) ? `${name} · ${owner}` : name
}
/** The same by id; `otherwise` stands for a home that isn't known. */
export function nameHomeOf(id: string | undefined, otherwise = ''): string {
  const home = homeStore.homeList.find((one) => one.id === id)
  return home ? nameHome(home) : otherwise
}

/** Where a thing stands, in a word: its room, or its home where that isn't the one on screen. */
export function getPlaceName({ familyid, roomid }: { familyid?: string; roomid?: string }): string | undefined {
  const { id, roomList } = homeStore.currentHome
  const room = familyid === id ? roomList?.find((one) => one.id === roomid) : undefined
  return room?.name ?? (nameHomeOf(familyid) || undefined)
}
