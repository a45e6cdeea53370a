import { compareStructural, observableRef, reaction, runInAction, toJS } from 'mobx'
import { companionAppIds } from '../../../core/config/connectivity'
import { nameFailure } from '../../../core/errors/nameFailure'
import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { iOSReactModule } from '../../../native/general'
import { phone } from '../../../native/phone'
import { GroupFileStorage } from '../../../native/widgets'
import { isSame } from '../../../things/changes/mergeEdits'
import { type Stored, stored } from '../../../things/changes/stored'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { thingEvents } from '../../../things/model/thingEvents'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { Params } from '../../../things/templates/template'
import { allThings } from '../app/allThings'
import { AppGroupManager } from './AppGroupManager'
import { ClientTokens, describeUser } from './ClientTokens'
import { hasOneButton } from './hasOneButton'

const fileName = 'TodayWidgetThings.txt'
const storageKey = 'TODAY_WIDGET_THINGS'
/** In ms. Changes that come together are written once. */
const gatherTime = 1000

/** A device or group that the user has chosen for the today widget. */
export interface WidgetThing {
  /** Of a device or a group. */
  id: string
  /** The thing's `itemType`. */
  type: number
}
/** The last state of a thing, for homes that aren't open. */
interface Known {
  record: Params
  iconType?: string | number
}
/** What the phone stores for a user: the chosen things, and the last state of each. */
interface SavedChoice {
  things: readonly WidgetThing[]
  known?: Readonly<Record<string, Known>>
}

const findThing = (id: string): Thing | undefined =>
  ThingsStore.findDeviceEntityByGroupIdOrDeviceId(id) ?? allThings.findElsewhere(id)

/** All that the device has reported, and what its state object adds. */
function copyParams({ params, protocol }: Thing): Params {
  const known = Object.keys(params).map((key) => [key, toJS(protocol.getReported(key))])
  return { ...Object.fromEntries(known), ...toJS(protocol.updateToWatch?.()) }
}
/** A thing in the form that the today widget reads. */
function toRecord(thing: Thing): Params {
  const { index, deviceid, name, uiid, itemType, apikey, groupThing, mainDeviceId: mainDeviceid, online, tags } = thing
  const common = { index, thingId: deviceid, name, uiid, params: copyParams(thing), apikey, itemType }
  const own = groupThing ? { mainDeviceid } : { online, channelName: tags.channelName.map((channel) => channel.name) }
  return { ...common, isGroup: groupThing, ...own }
}

/** Gives the iPhone's today widget its things, and what it needs to switch them by itself. */
class Manager {
  private readonly tokens = new ClientTokens(StorageKeys.TODAY_WIDGET_AT_RT_KEYS, companionAppIds.todayWidget)
  /** The things that the user has chosen for the widget, in their order. */
  @observableRef accessor showWidgetThings: readonly WidgetThing[] = []
  @observableRef private accessor known: Readonly<Record<string, Known>> = {}
  /** The user who has chosen these things. */
  @observableRef private accessor owner = ''
  /** The last list that the widget has got. */
  private written?: readonly Params[]

  get isSupportWidget(): boolean {
    return phone.isIOS
  }

  /** What is known of a thing on the widget. One that no home has any more is shown as offline until the user takes it out. */
  describe(id: string): Params | undefined {
    const thing = findThing(id)
    if (thing) return toRecord(thing)
    const record = this.known[id]?.record
    return record && allThings.isComplete ? { ...record, online: false } : record
  }
  /** The list for the widget. A relay that drives a motor by now stays chosen, but isn't on the list. */
  private get records(): Params[] {
    return this.showWidgetThings.flatMap(({ id }) => {
      const thing = findThing(id)
      return (thing && !hasOneButton(thing) ? undefined : this.describe(id)) ?? []
    })
  }
  /** The icon of a thing in another home. */
  getIconType(id: string): string | number {
    return this.known[id]?.iconType || 'default'
  }
  /** Loads the signed-in user's choice. */
  async load(): Promise<void> {
    const { apikey } = currentUserStore
    if (this.owner === apikey) return
    const saved = (await DataStorageUtils.get<Record<string, SavedChoice>>(storageKey))?.[apikey]
    if (currentUserStore.userId !== apikey) return
    runInAction(() => {
      this.owner = apikey
      this.showWidgetThings = saved?.things ?? []
      this.known = saved?.known ?? {}
    })
  }
  /** Whether this user is still signed in. */
  private isOf(owner: string): boolean {
    return owner !== '' && owner === this.owner && owner === currentUserStore.userId
  }
  private save(user: string, saved: SavedChoice): Promise<void> {
    return DataStorageUtils.change<Record<string, SavedChoice>>(storageKey, (all) => ({ ...all, [user]: saved }))
  }

  /** Gives the widget the signed-in user's data and tokens. */
  async synchronousUserInfoDataToWidget(): Promise<void> {
    if (!this.isSupportWidget || !currentUserStore.at) return
    await this.load()
    await this.tokens.provide()
    this._saveUserInfoToAppGroup()
  }
  /** Renews the widget's tokens, after the app has got new ones. */
  async refreshAccessToken(): Promise<void> {
    if (!this.isSupportWidget) return
    await this.tokens.renew()
    this._saveUserInfoToAppGroup()
  }
  private _saveUserInfoToAppGroup(): void {
    const homeMember = homeStore.isCurrentHomeMember()
    const { at: accessToken, rt: refreshToken } = this.tokens.pair
    if (accessToken) AppGroupManager.setUserTodayWidgetAt({ ...describeUser(), accessToken, refreshToken, homeMember })
  }

  /** Only in this app: `syncThingInfoToTodayWidget` gives them to the widget. */
  setShowForTodayWidgetThings(list: readonly WidgetThing[] = []): void {
    runInAction(() => (this.showWidgetThings = list))
  }
  /** Gives the widget its things. False if that fails. */
  async syncThingInfoToTodayWidget(): Promise<boolean> {
    if (!this.isSupportWidget) return true
    const { owner } = this
    try {
      const things = this.showWidgetThings
      const ids = things.map(({ id }) => id)
      if (!ids.every((id) => this.describe(id))) await attempt('other homes', () => allThings.load(ids))
      const list = this.records
      if (!this.isOf(owner)) return false
      await GroupFileStorage.saveFileData(list, fileName, StorageKeys.IOS_APP_GROUP_BUNDLE_ID)
      if (!this.isOf(owner)) return false
      iOSReactModule.postCFNotification('setShowWidgetTingsNotification')
      this.written = list
      const toKnown = (record: Params): Known => {
        const thing = findThing(record['thingId'])
        if (!thing) return this.known[record['thingId']]!
        return { record, iconType: thing.tags.deviceIconType }
      }
      runInAction(() => (this.known = Object.fromEntries(list.map((record) => [record['thingId'], toKnown(record)]))))
      await this.save(owner, { things, known: this.known })
      return true
    } catch (error) {
      LogUtil.error('TodayWidgetManager ', 'things ', nameFailure(error))
      return false
    } finally {
      this._saveUserInfoToAppGroup()
    }
  }

  /** The user's choice, for the page that edits it. Undefined until it has been read. */
  open = (): Stored<readonly WidgetThing[] | undefined> => {
    const getKnown = () => (this.owner === currentUserStore.apikey ? this.showWidgetThings : undefined)
    return stored<readonly WidgetThing[] | undefined>({
      key: 'today widget',
      getKnown,
      read: async () => {
        await this.load()
        return getKnown()
      },
      show: () => undefined,
      write: async (next, before) => {
        this.setShowForTodayWidgetThings(next)
        if (await this.syncThingInfoToTodayWidget()) return { error: 0 }
        this.setShowForTodayWidgetThings(before)
        return { error: -1 }
      },
    })
  }

  /** Keeps the widget up to date while the app is open. Returns a function that ends this. */
  start(): () => void {
    if (!this.isSupportWidget) return () => undefined
    const stops = [
      reaction(
        () => currentUserStore.userId,
        (user) => user && void attempt('today widget choice', () => this.load()),
        { fireImmediately: true },
      ),
      reaction(
        () =>
          Boolean(currentUserStore.at && this.owner && allThings.hasCurrent) && [
            this.records,
            homeStore.currentHome.familyType,
          ],
        (shown) => {
          if (shown && !isSame(shown[0], this.written)) void this.syncThingInfoToTodayWidget()
          else if (shown) this._saveUserInfoToAppGroup()
        },
        { equals: compareStructural, delay: gatherTime, fireImmediately: true },
      ),
      thingEvents.thingDeleted.listen(({ deviceid }) =>
        this.setShowForTodayWidgetThings(this.showWidgetThings.filter(({ id }) => id !== deviceid)),
      ),
    ]
    return () => stops.forEach((stop) => stop())
  }

  /** Empties the widget. The user's choice is kept for their next sign-in. */
  async logout(): Promise<void> {
    if (!this.isSupportWidget) return
    const { owner, showWidgetThings: things } = this
    runInAction(() => {
      this.owner = ''
      this.showWidgetThings = []
      this.known = {}
    })
    this.written = undefined
    AppGroupManager.removeTodayWidgetData()
    GroupFileStorage.removeFileDataforFileName(fileName, StorageKeys.IOS_APP_GROUP_BUNDLE_ID)
    iOSReactModule.postCFNotification('setShowWidgetTingsNotification')
    await this.tokens.forget()
    if (owner) await this.save(owner, { things })
  }
}
export const TodayWidgetManager = new Manager()
