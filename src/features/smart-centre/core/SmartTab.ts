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
import {
  changes,
  getEnergyGroupIdCache,
  getSmartCenterCacheKey,
  showAndSave,
  setGroupId,
  createHomeCheck,
} from './caches'
import { requestGroupData } from './energy'
import { askForRecord, readRecord } from './homeRecord'
import { httpResponseErrorHandler, isShareOver } from './report'
import { type SmartCenterCache, smartCenterStore } from './smartCenterStore'

/** When the user comes back to the tab after this time, it is loaded again. */
const maxAge = 60_000

/** How long the cards wait for the cloud. A later answer is shown, too. */
const loadTimeout = 5000

/** Loads the tab "Smart" of each opened home: first the phone's copy, then the cloud's record. */
export class SmartTab {
  /** The first load for this home has ended, with or without success. The energy card loads by itself. */
  @observable private accessor hasLoaded = false
  private loadedAt = 0

  /** Whether the cards can be shown. Before the home's devices have loaded, they would jump. */
  get isReady(): boolean {
    return this.hasLoaded && (ThingsStore.thingsList.length > 0 || freshness.state !== 'loading')
  }

  /** Keeps the tab up to date; returns a function that stops that. */
  start(isFront = () => true): () => void {
    const stops = [
      reaction(
        () => homeStore.currentHome.id,
        (id) => id && void this.openHome(),
        { fireImmediately: true },
      ),
      reaction(
        () => WsManager.isReady && AppStateStore.appState !== 'background',
        (isBack) => isBack && isFront() && void this.refreshIfOld(),
      ),
    ]
    return () => {
      for (const stop of stops) stop()
    }
  }

  /** Shows the home's tab as saved on this phone, then loads it from the cloud. */
  private async openHome(): Promise<void> {
    const isHere = createHomeCheck()
    smartCenterStore.forgetHome()
    this.loadedAt = 0
    runInAction(() => (this.hasLoaded = false))
    // the tasks after the sign-in, which do this too, may still be waiting for the cloud
    if (smartCenterStore.user !== currentUserStore.apikey) await smartCenterStore.init()
    const saved = await DataStorageUtils.get<SmartCenterCache>(getSmartCenterCacheKey())
    if (!isHere()) return
    if (saved) smartCenterStore.changeHome(saved)
    await Promise.race([this.load(false), nativeSleep(loadTimeout)])
    if (isHere()) runInAction(() => (this.hasLoaded = true))
  }

  /** Reloads the tab when the user pulls it down. A toast says if that fails. */
  readonly refresh = (): Promise<void> => this.load(true)

  /** Reloads the tab when it comes to the front, if it is old. */
  readonly refreshIfOld = async (): Promise<void> => {
    if (!this.hasLoaded) return
    if (Date.now() - this.loadedAt > maxAge) return this.load(false)
    if (smartCenterStore.refreshEnergyUsageGroupData && mayChangeHome()) await requestGroupData()
  }

  private async load(showsErrors: boolean): Promise<void> {
    const isHere = createHomeCheck()
    const before = changes.count
    try {
      const { demPanel, ...record } = readRecord(await askForRecord(homeStore.currentHome.id))
      // without a group in the cloud's record this phone's choice counts
      const groupId = demPanel.groupId ?? (await getEnergyGroupIdCache())
      if (!isHere()) return
      if (before !== changes.count) return this.load(showsErrors) // the answer doesn't have what was saved meanwhile
      this.loadedAt = Date.now()
      await Promise.all([showAndSave(record), groupId && setGroupId(groupId)])
      if (!isHere() || !mayChangeHome()) return
      const energy = requestGroupData()
      if (showsErrors) await energy
    } catch (error) {
      if (!isHere()) return
      LogUtil.warn('requestSmartCenterData error: ', nameFailure(error))
      if (showsErrors || isShareOver(error)) httpResponseErrorHandler(error)
    }
  }
}
