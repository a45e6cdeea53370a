import { computed, observable, reaction, runInAction } from 'mobx'
import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import { nameFailure } from '../../connectivity/http/failure'
import { ConnectionMonitor } from '../../connectivity/socket/ConnectionMonitor'
import { WsManager } from '../../connectivity/socket/WsManager'
import { attempt } from '../../core/launch/attempt'
import { LogUtil } from '../../core/log/LogUtil'
import { AppStateStore } from '../../core/session/AppStateStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { I18n } from '../../core/texts/I18n'
import { askForHomes } from './askForHomes'
import { asksToSignIn } from './asksToSignIn'
import { homeStore, ownHome } from './HomeStore'
import { homepageWorld, loadHome, takeHomes } from './loadHome'
import { ThingsStore } from './ThingsStore'

type Timer = ReturnType<typeof setTimeout>

const knownAtKey = 'HOME_LIST_KNOWN_AT'
const firstPause = 1000
const longestPause = 10_000
/** A load of which nothing is heard for this long leaves the list in doubt. */
const patience = 5000
/** Without the long connection for this long nobody tells what happens at home. */
const longestSilence = 10_000
/** Somebody who is removed from a home isn't told, nor who is invited to a first one. */
const guestPause = 30_000
/** A load that has got an answer this lately is on its way; any other may hang since before the break. */
const lately = 3000
const minute = 60_000

/** One or more readings in a row, until the newest wish is met. */
interface Run {
  since: number
  /** When the cloud has last answered it. */
  heard: number
  done: Promise<void>
  end(outcome: Promise<void>): void
}

function sayAge(age: number): string {
  const minutes = Math.floor(age / minute)
  if (minutes < 1) return I18n.t('HOME_SEEN_NOW')
  if (minutes < 60) return I18n.t('HOME_SEEN_MINUTES', { count: minutes })
  const hours = Math.floor(minutes / 60)
  return hours < 24 ? I18n.t('HOME_SEEN_HOURS', { count: hours }) : I18n.t('HOME_SEEN_EARLIER')
}

/**
 * Whether the home's list is still true, and who makes it so again: it counts the wishes for a newer list, repeats a load
 * that failed with growing pauses and at each new connection, and knows what the page should say meanwhile.
 */
class Freshness {
  @observable private accessor failures = 0
  @observable private accessor isDoubtful = false
  @observable private accessor isSilent = false
  /** Until when the list was known to be true. */
  @observable accessor knownAt = 0
  /** When the cloud last brought a part of the first list, which counts until all of it is there. */
  @observable private accessor partAt = 0
  @observable private accessor now = 0
  private wished = 0
  private met = 0
  /** Only a list that was true after this will do: a load may have begun long ago, and gone on. */
  private asOf = 0
  /** When the newest list was asked for, and when the connection was last lost. */
  private begun = 0
  private cutAt = 0
  private running?: Run
  private retrying?: Timer
  private doubting?: Timer
  private lookedAt = 0

  /**
   * `loading`: there is nothing to show yet, or not all. `failed`: nothing came. `old`: what is shown may have changed.
   */
  @computed get state(): 'loading' | 'failed' | 'old' | 'fresh' {
    const hasFailed = this.failures > 1 // one failure is an accident, made good at once
    if (!ThingsStore.isWhole && !ThingsStore.thingsList.length) return hasFailed ? 'failed' : 'loading'
    const isCut = this.isSilent || ConnectionMonitor.showLost || !netWorkStore.network.isNetConnected
    if (hasFailed || this.isDoubtful || isCut) return 'old'
    return ThingsStore.isWhole ? 'fresh' : 'loading'
  }
  /** For those to whom it is one whether the rest of the list is there: each card asks. */
  @computed get isOld(): boolean {
    return this.state === 'old'
  }
  /** Until when what is shown was true; 0 if nobody can say. */
  @computed get trueUntil(): number {
    return this.knownAt || this.partAt
  }
  /** How old the list is. */
  @computed get seen(): string {
    return this.trueUntil ? sayAge(Math.max(this.now, this.trueUntil) - this.trueUntil) : I18n.t('HOME_PARTLY_LOADED')
  }
  /** What to say of an old list. */
  @computed get says(): string {
    if (!this.isOld) return ''
    const isAll = ThingsStore.isWhole || ThingsStore.isKept // the rest of last time's list is about to follow
    return isAll ? this.seen : I18n.t('HOME_PARTLY_LOADED')
  }
  /** Until when all reports have come, which is now while the connection stands. */
  readKnownAt(): number {
    this.noteTruth()
    return this.knownAt
  }

  /** Follows the phone and the connection; answers how to stop. */
  start(): () => void {
    void DataStorageUtils.get<number>(knownAtKey).then((time) => time && this.know(Math.max(time, this.knownAt)))
    const tick = () => runInAction(() => (this.now = Date.now()))
    let clock: ReturnType<typeof setInterval> | undefined
    let silence: Timer | undefined
    const setSilent = (is: boolean) => runInAction(() => (this.isSilent = is))
    const watch = setInterval(() => {
      const isOwner = homeStore.currentHome.familyType === ownHome
      if (this.met && !isOwner && !this.running && !this.isAway()) void this.readHomes()
    }, guestPause)
    const stops = [
      WsManager.addConnectionListener(() => this.onConnection()),
      reaction(
        () => Boolean(homepageWorld.getAt()) && !WsManager.isReady,
        (isMissing) => {
          clearTimeout(silence)
          if (!isMissing) return setSilent(false)
          this.noteTruth(true)
          silence = setTimeout(() => setSilent(true), longestSilence)
        },
        { fireImmediately: true }, // it may never come
      ),
      reaction(
        () => WsManager.isReady,
        (isReady) => void (isReady || (this.cutAt = Date.now())),
      ),
      reaction(
        () => AppStateStore.appState === 'active',
        (isInFront) => void (isInFront ? this.lookAround() : attempt('states', () => ThingsStore.keepStates())),
      ),
      reaction(
        () => `${AppStateStore.appState} ${netWorkStore.network.isNetConnected}`,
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
      clearTimeout(silence)
    }
  }

  /** The first load for whoever has signed in. */
  ensure(): Promise<void> {
    const loading = this.wished ? this.running?.done : this.load()
    return loading?.catch(() => undefined) ?? Promise.resolve()
  }
  async checkNews(): Promise<void> {
    const hasNews = await HomeHttp.httpCheckResourceUpdate()
    if (hasNews !== false) await this.load().catch(() => undefined) // silence isn't “nothing new”
  }

  /** Rooms and people change on other phones, whole homes come and go, and nobody tells this one. */
  async readHomes(): Promise<void> {
    const at = homepageWorld.getAt()
    if (!at) return
    const answer = await askForHomes().catch((error: unknown) => {
      LogUtil.warn('freshness ', 'homes ', nameFailure(error))
      if (homepageWorld.getAt()) asksToSignIn(error) // nothing else may fail as long as the connection stands
    })
    if (answer && homepageWorld.getAt() === at && !takeHomes(answer)) await this.load().catch(() => undefined)
  }
  /** For whoever comes back to the home: what has happened elsewhere meanwhile. */
  async lookAround(): Promise<void> {
    if (!this.met || this.running || Date.now() - this.lookedAt < patience) return
    this.lookedAt = Date.now()
    await this.readHomes()
    await this.checkNews()
  }
  async tryAgain(): Promise<void> {
    runInAction(() => (this.failures = 0))
    void WsManager.activeWs()
    await this.load().catch(() => undefined)
  }

  /** Reads the home anew. Calls during a load share one more load after it. Fails with the cloud's answer. */
  load(): Promise<void> {
    this.noteTruth()
    this.wished++
    this.asOf = Date.now()
    return this.running?.done ?? this.begin()
  }

  /**
   * What was pushed before this connection is lost, be it an alarm in the second after the list was read. A list that was
   * asked for a moment ago, as at each start, is read again only if the cloud knows of something since.
   */
  private onConnection(): void {
    const { running } = this
    if (!this.wished || !homepageWorld.getAt()) return
    const isYoung = this.begun > this.cutAt && Date.now() - this.begun < lately
    const now = Date.now()
    if (isYoung)
      return void Promise.resolve(running?.done).then(
        () => this.checkNews(),
        () => void (this.asOf = Math.max(this.asOf, now)), // the next try may go on with what is older
      )
    this.asOf = now
    this.wished++
    const isOnItsWay = running && Date.now() - running.heard < lately
    if (!isOnItsWay) this.quietly(this.begin())
  }

  private begin(): Promise<void> {
    clearTimeout(this.retrying)
    const run = { since: Date.now(), heard: Date.now() } as Run
    const before = this.running
    this.running = run
    this.doubtLater()
    run.done = new Promise<void>((end, fail) => {
      run.end = end
      this.run(run).then(end, fail)
    }).finally(() => {
      if (this.running === run) this.running = undefined
    })
    before?.end(run.done) // whoever waits for that one gets this one's list
    return run.done
  }

  private async run(run: Run): Promise<void> {
    const wish = this.wished
    const at = homepageWorld.getAt()
    const isWanted = () => this.running === run && homepageWorld.getAt() === at
    run.since = this.begun = Date.now()
    const onProgress = () => {
      run.heard = Date.now()
      if (!this.knownAt) runInAction(() => (this.partAt = run.heard))
      this.doubtLater()
    }
    let failure: { error: unknown } | undefined
    let trueSince = Infinity
    try {
      trueSince = await loadHome({ isWanted, onProgress })
    } catch (error) {
      failure = { error }
    }
    if (this.running !== run) return
    const now = homepageWorld.getAt()
    if (now && (this.wished > wish || now !== at || trueSince < this.asOf)) return this.run(run)
    if (now && !failure) this.meet(run)
    if (!failure) return
    if (now) this.fail(failure.error)
    throw failure.error
  }

  private meet({ since }: Run): void {
    this.met = this.wished
    clearTimeout(this.doubting)
    runInAction(() => {
      this.failures = 0
      this.isDoubtful = false
    })
    this.know(since)
    void DataStorageUtils.save(knownAtKey, since)
  }
  private fail(error: unknown): void {
    runInAction(() => this.failures++)
    if (asksToSignIn(error)) return
    const pause = Math.min(firstPause * 2 ** (this.failures - 1), longestPause)
    this.retrying = setTimeout(() => this.retry(), pause)
  }
  /** While nobody looks or nothing can be reached it isn't worth a try; the change of that calls again. */
  private retry(): void {
    if (this.running || this.met === this.wished || this.isAway()) return
    if (homepageWorld.getAt()) this.quietly(this.begin())
  }
  private isAway(): boolean {
    const isHidden = ['background', 'inactive'].includes(AppStateStore.appState ?? '')
    return isHidden || !netWorkStore.network.isNetConnected
  }
  private quietly(loading: Promise<void>): void {
    loading.catch((error: unknown) => LogUtil.warn('freshness ', nameFailure(error)))
  }

  private doubtLater(): void {
    clearTimeout(this.doubting)
    this.doubting = setTimeout(() => runInAction(() => (this.isDoubtful = true)), patience)
  }
  /** As long as the connection stands and no newer list is wished for, what is shown is true. */
  private noteTruth(wasReady = WsManager.isReady): void {
    if (!wasReady || !this.met || this.met < this.wished) return
    this.know(Date.now())
    void DataStorageUtils.save(knownAtKey, this.knownAt)
  }
  private know(time: number): void {
    runInAction(() => (this.knownAt = time))
  }

  async clear(): Promise<void> {
    clearTimeout(this.retrying)
    clearTimeout(this.doubting)
    this.running = undefined
    this.wished = this.met = 0
    runInAction(() => {
      this.failures = 0
      this.isDoubtful = false
      this.isSilent = false
      this.knownAt = this.partAt = 0
    })
    await DataStorageUtils.delete(knownAtKey)
  }
}

export const freshness = new Freshness()
