import { computed, observable, reaction, runInAction } from 'mobx'
import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import { nameFailure } from '../../connectivity/http/failure'
import { WsManager } from '../../connectivity/socket/WsManager'
import { attempt } from '../../core/launch/attempt'
import { LogUtil } from '../../core/log/LogUtil'
import { AppStateStore } from '../../core/session/AppStateStore'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { I18n } from '../../core/texts/I18n'
import { askForHomes } from './askForHomes'
import { asksToSignIn } from './asksToSignIn'
import { homeStore, ownHome } from './HomeStore'
import { loadHome, takeHomes } from './loadHome'
import { ThingsStore } from './ThingsStore'

type Timer = ReturnType<typeof setTimeout>

const confirmedAtKey = 'HOME_LIST_KNOWN_AT'
const firstPause = 1000
const maxPause = 10_000
/** If the cloud doesn't answer for this long, the list counts as old. */
const answerTimeout = 10_000
/** How often a guest's homes are read: the cloud doesn't report that they were removed from a home, or invited to one. */
const guestPause = 30_000
const minute = 60_000

/** Identifies a loaded list: by its home, and by when the connection began over which it came. */
const nameList = (connectedAt: number): string => `${homeStore.currentHome.id} ${connectedAt}`

/** Writes how old the list is, such as "Last seen 5 min ago". `age` is in ms. */
function describeAge(age: number): string {
  const minutes = Math.floor(age / minute)
  if (minutes < 1) return I18n.t('HOME_SEEN_NOW')
  if (minutes < 60) return I18n.t('HOME_SEEN_MINUTES', { count: minutes })
  const hours = Math.floor(minutes / 60)
  return hours < 24 ? I18n.t('HOME_SEEN_HOURS', { count: hours }) : I18n.t('HOME_SEEN_EARLIER')
}

/**
 * Loads the home's list, and reports whether it is up to date: as long as the connection stands and the last load has worked.
 * One load runs at a time. A failed one is repeated after growing pauses, and each new connection starts one.
 */
class Freshness {
  @observable private accessor failures = 0
  /** Whether the last load has succeeded. */
  @observable private accessor isLoaded = false
  /** The list that has loaded last, by its name (`nameList`). */
  @observable private accessor heardList = ''
  /** Whether the cloud was asked for the list, and hasn't answered for ten seconds. */
  @observable private accessor isLate = false
  /** Until when the list was up to date. While the connection stands, ask `getConfirmedAt`. */
  @observable accessor confirmedAt = 0
  /** The present time for `ageText`, updated while the list is old. */
  @observable private accessor now = 0
  private loading?: Promise<void> | undefined
  /** The load after the present one, shared by all calls meanwhile. */
  private next?: Promise<void> | undefined
  private retryTimer?: Timer
  private answerTimer?: Timer | undefined
  /** Whether a load was asked for since the user has signed in. */
  private hasAsked = false
  private wasConnected = false

  /**
   * `loading`: there is nothing to show yet, or not all. `failed`: nothing came. `old`: what is shown may have changed.
   */
  @computed get state(): 'loading' | 'failed' | 'old' | 'fresh' {
    const hasFailed = this.failures > 1 // after the first failure the next load begins within a second
    if (!ThingsStore.isShownWhole && !ThingsStore.thingsList.length) return hasFailed ? 'failed' : 'loading'
    if (hasFailed || this.isLate || WsManager.connection === 'lost') return 'old'
    return ThingsStore.isShownWhole ? 'fresh' : 'loading'
  }
  /** Whether `state` is 'old'. Cards observe this, so that they aren't rendered again when the rest of the list comes. */
  @computed get isOld(): boolean {
    return this.state === 'old'
  }
  /** Whether the phone has missed no report: the whole list has loaded since the present connection began. */
  get hasHeardAll(): boolean {
    return WsManager.isOpen && this.heardList === nameList(WsManager.readySince)
  }
  /** Until when the list was up to date: once it has loaded, until the cloud was last heard. 0 if this phone doesn't know. */
  getConfirmedAt(): number {
    return this.isLoaded ? Math.max(this.confirmedAt, WsManager.heardAt) : this.confirmedAt
  }
  /** The text that tells how old the list is. */
  @computed get ageText(): string {
    const { confirmedAt } = this
    return confirmedAt ? describeAge(Math.max(this.now, confirmedAt) - confirmedAt) : I18n.t('HOME_PARTLY_LOADED')
  }
  /** The text about an old list; empty while it is up to date. */
  @computed get oldListText(): string {
    if (!this.isOld) return ''
    return ThingsStore.isShownWhole ? this.ageText : I18n.t('HOME_PARTLY_LOADED')
  }

  /** Keeps the list up to date from now on; returns a function that stops it. */
  start(): () => void {
    void DataStorageUtils.get<number>(confirmedAtKey).then((time) =>
      runInAction(() => (this.confirmedAt ||= time ?? 0)),
    )
    const tick = () => runInAction(() => (this.now = Date.now()))
    let clock: ReturnType<typeof setInterval> | undefined
    const watch = setInterval(() => {
      const isOwner = homeStore.currentHome.familyType === ownHome
      if (this.isLoaded && !isOwner && !this.isAway()) void this.readHomes()
    }, guestPause)
    const stops = [
      WsManager.addConnectionListener(() => this.onConnection()),
      reaction(
        () => WsManager.isReady,
        (isReady) => isReady || this.setConfirmedAt(this.getConfirmedAt()),
      ),
      reaction(
        () => AppStateStore.appState === 'active',
        (isInFront) => void (isInFront ? this.lookAround() : attempt('states', () => ThingsStore.keepStates())),
      ),
      reaction(
        () => this.isAway(),
        () => this.retry(),
      ),
      reaction(
        () => this.isOld,
        (isOld) => {
          tick()
          clearInterval(clock)
          if (isOld) clock = setInterval(tick, minute / 2)
        },
      ),
    ]
    return () => {
      for (const stop of stops) stop()
      clearInterval(clock)
      clearInterval(watch)
    }
  }

  /** Loads the home if that hasn't happened since the sign-in; otherwise waits for the load under way. */
  async ensure(): Promise<void> {
    await (this.hasAsked ? this.loading : this.load())?.catch(() => undefined)
  }
  /** Loads the home again, unless the cloud says that nothing has changed. */
  async checkNews(): Promise<void> {
    const { readySince } = WsManager
    const hasNews = await HomeHttp.httpCheckResourceUpdate()
    if (hasNews === false && this.isLoaded) runInAction(() => (this.heardList = nameList(readySince)))
    if (hasNews !== false) await this.load().catch(() => undefined) // also if there was no answer
  }

  /** Reads the user's homes, with rooms and members: the cloud doesn't report what other phones change there. */
  async readHomes(): Promise<void> {
    const { at } = currentUserStore
    if (!at) return
    const answer = await askForHomes().catch((error: unknown) => {
      LogUtil.warn('freshness ', 'homes ', nameFailure(error))
      if (currentUserStore.at) asksToSignIn(error) // nothing else may fail as long as the connection stands
    })
    if (answer && currentUserStore.at === at && !takeHomes(answer)) await this.load().catch(() => undefined)
  }
  /** Reads what other phones may have changed while the home wasn't in sight. */
  async lookAround(): Promise<void> {
    if (!this.isLoaded) return
    await this.readHomes()
    await this.checkNews()
  }
  /** Loads the home again when the user presses "Try again". */
  async tryAgain(): Promise<void> {
    runInAction(() => (this.failures = 0))
    void WsManager.activeWs()
    await this.load().catch(() => undefined)
  }

  /** Reads the home again. Calls during a load share one more load after it. Throws the cloud's answer after a failure. */
  load(): Promise<void> {
    this.hasAsked = true
    if (!this.loading) return this.beginLoad()
    const begin = () => {
      this.next = undefined
      return this.beginLoad()
    }
    return (this.next ??= this.loading.then(begin, begin))
  }

  /** Loads the home after each new connection, as reports were missed. After the first one only if the cloud has news. */
  private onConnection(): void {
    const isFirst = !this.wasConnected
    this.wasConnected = true
    if (!this.hasAsked || !currentUserStore.at) return
    if (isFirst) return void this.ensure().then(() => this.checkNews())
    runInAction(() => (this.isLoaded = false))
    this.ignoreFailure(this.load())
  }

  /** Begins a load at once, while the list counts as not loaded. */
  private beginLoad(): Promise<void> {
    clearTimeout(this.retryTimer)
    if (this.isLoaded) this.setConfirmedAt(this.getConfirmedAt())
    runInAction(() => (this.isLoaded = false))
    if (currentUserStore.at) this.answerTimer ??= this.startAnswerTimer()
    const loading = this.loadOnce().finally(() => {
      if (this.loading === loading) this.loading = undefined
    })
    return (this.loading = loading)
  }
  /** Starts the time in which the cloud has to answer; after that the list counts as late. */
  private startAnswerTimer(): Timer {
    clearTimeout(this.answerTimer)
    return setTimeout(() => runInAction(() => (this.isLate = true)), answerTimeout)
  }
  /** Loads the home once, and notes whether that has worked. Begins again if the user's token changes meanwhile. */
  private async loadOnce(): Promise<void> {
    const { at } = currentUserStore
    if (!at) return // signed out while this load waited for the one before
    const begun = Date.now()
    const { readySince } = WsManager
    const onProgress = () => {
      this.answerTimer = this.startAnswerTimer()
      if (!this.confirmedAt) this.setConfirmedAt(begun)
    }
    let failure: { error: unknown } | undefined
    try {
      await loadHome({ isWanted: () => currentUserStore.at === at, onProgress })
    } catch (error) {
      failure = { error }
    }
    if (currentUserStore.at && currentUserStore.at !== at) return this.loadOnce() // the token is new, or another user has signed in: begin again
    if (failure && currentUserStore.at) this.noteFailure(failure.error)
    if (failure) throw failure.error
    if (currentUserStore.at) this.noteSuccess(begun, readySince)
  }

  private noteSuccess(begun: number, readySince: number): void {
    clearTimeout(this.answerTimer)
    this.answerTimer = undefined
    runInAction(() => {
      this.failures = 0
      this.isLate = false
      this.isLoaded = true
      this.heardList = nameList(readySince)
    })
    this.setConfirmedAt(begun)
  }
  /** Counts a failed load, and repeats it later unless the user has to sign in again. */
  private noteFailure(error: unknown): void {
    runInAction(() => this.failures++)
    if (asksToSignIn(error)) return
    const pause = Math.min(firstPause * 2 ** (this.failures - 1), maxPause)
    this.retryTimer = setTimeout(() => this.retry(), pause)
  }
  /** Repeats a failed load. While the app is hidden or the phone offline it waits until that ends. */
  private retry(): void {
    if (this.failures && !this.loading && !this.isAway() && currentUserStore.at) this.ignoreFailure(this.beginLoad())
  }
  /** Whether the app is hidden or the phone offline. */
  private isAway(): boolean {
    const isHidden = ['background', 'inactive'].includes(AppStateStore.appState ?? '')
    return isHidden || !netWorkStore.network.isNetConnected
  }
  private ignoreFailure(loading: Promise<void>): void {
    loading.catch((error: unknown) => LogUtil.warn('freshness ', nameFailure(error)))
  }
  private setConfirmedAt(time: number): void {
    runInAction(() => (this.confirmedAt = time))
    void DataStorageUtils.save(confirmedAtKey, time)
  }

  async clear(): Promise<void> {
    clearTimeout(this.retryTimer)
    clearTimeout(this.answerTimer)
    this.loading = this.next = this.answerTimer = undefined
    this.hasAsked = this.wasConnected = false
    runInAction(() => {
      this.failures = this.confirmedAt = 0
      this.isLate = this.isLoaded = false
      this.heardList = ''
    })
    await DataStorageUtils.delete(confirmedAtKey)
  }
}

export const freshness = new Freshness()
