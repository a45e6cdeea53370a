import { observable, reaction, runInAction } from 'mobx'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { nativeSleep } from '../../../native/timers'
import { freshness } from '../../../things/model/freshness'
import { mayChangeHome } from '../../../things/model/homeRights'
import { homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { changes, getEnergyGroupIdCache, getSmartCenterCacheKey, keepInHome, setGroupId, stayHere } from './caches'
import { requestGroupData } from './energy'
import { askForRecord, readRecord } from './homeRecord'
import { httpResponseErrorHandler, isShareOver } from './report'
import { type SmartCenterCache, smartCenterStore } from './smartCenterStore'

/** Whoever comes back to the tab after this long sees what others have changed, and what was used since. */
const freshFor = 60_000

/** For a cloud that says nothing. What comes later is shown, too. */
const patience = 5000

/** Keeps the store filled while the tab is there: from the phone first, then from the cloud, for each home anew. */
export class SmartTab {
  /** The first request for this home has ended, however it went. The card of the meters waits for its own. */
  @observable private accessor overRequest = false
  private loadedAt = 0

  /** Cards would jump while the home's devices aren't there yet. */
  get isReady(): boolean {
    return this.overRequest && (ThingsStore.thingsList.length > 0 || freshness.state !== 'loading')
  }

  /** Answers how to stop. */
  start(isFront = () => true): () => void {
    const stops = [
      reaction(
        () => homeStore.currentHome.id,
        (id) => id && void this.begin(),
        { fireImmediately: true },
      ),
      reaction(
        () => WsManager.isReady && AppStateStore.appState !== 'background',
        (isBack) => isBack && isFront() && void this.lookAround(),
      ),
    ]
    return () => {
      for (const stop of stops) stop()
    }
  }

  private async begin(): Promise<void> {
    const isHere = stayHere()
    smartCenterStore.forgetHome()
    this.loadedAt = 0
    runInAction(() => (this.overRequest = false))
    // the tab may be opened while the tasks after the sign-in still wait for a silent cloud
    if (smartCenterStore.user !== currentUserStore.apikey) await smartCenterStore.init()
    const kept = await DataStorageUtils.get<SmartCenterCache>(getSmartCenterCacheKey())
    if (!isHere()) return
    if (kept) smartCenterStore.take(kept)
    await Promise.race([this.load(false), nativeSleep(patience)])
    if (isHere()) runInAction(() => (this.overRequest = true))
  }

  /** The user pulls the page: who gets nothing is told why. */
  readonly refresh = (): Promise<void> => this.load(true)

  /** The tab comes to the front. */
  readonly lookAround = async (): Promise<void> => {
    if (!this.overRequest) return
    if (Date.now() - this.loadedAt > freshFor) return this.load(false)
    if (smartCenterStore.refreshEnergyUsageGroupData && mayChangeHome()) await requestGroupData()
  }

  private async load(tells: boolean): Promise<void> {
    const isHere = stayHere()
    const before = changes.count
    try {
      const { demPanel, ...record } = readRecord(await askForRecord(homeStore.currentHome.id))
      // the cloud's group counts; a home without one keeps that of this phone
      const groupId = demPanel.groupId ?? (await getEnergyGroupIdCache())
      if (!isHere()) return
      if (before !== changes.count) return this.load(tells) // it knows nothing of what was saved meanwhile
      this.loadedAt = Date.now()
      await Promise.all([keepInHome(record), groupId && setGroupId(groupId)])
      if (!isHere() || !mayChangeHome()) return
      const energy = requestGroupData()
      if (tells) await energy
    } catch (error) {
      if (!isHere()) return
      LogUtil.warn('requestSmartCenterData error: ', nameFailure(error))
      if (tells || isShareOver(error)) httpResponseErrorHandler(error)
    }
  }
}
