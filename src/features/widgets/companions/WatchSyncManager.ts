import { computed, reaction, toJS } from 'mobx'
import { EVENT_ID, EVENT_KEY, EVENT_VALUE } from '../../../connectivity/statistics/events'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { companionAppIds } from '../../../core/config/connectivity'
import { nameFailure } from '../../../core/errors/nameFailure'
import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { onNativeEvent } from '../../../native/events'
import { phone } from '../../../native/phone'
import { WatchModule } from '../../../native/widgets'
import { isSame } from '../../../things/changes/mergeEdits'
import type { GroupEntity } from '../../../things/model/GroupEntity'
import type { Thing } from '../../../things/model/Thing'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import type { Params } from '../../../things/templates/template'
import { allThings } from '../app/allThings'
import { ClientTokens, describeUser } from './ClientTokens'
import { watchScenes } from './watchScenes'
import { watchState } from './watchState'
import { watchThings } from './watchThings'

/** All that the watch gets from the phone: the user with tokens, devices and scenes. */
interface Context {
  userInfo: Params
  deviceList: Params[]
  sceneList: Params[]
}

/** In ms. Changes that come together are sent once. */
const gatherTime = 300

/** A thing in the form that the app on the watch reads. */
export function _formatThingData(thing: Thing): Params {
  const { index, name, uiid, apikey, itemType, groupThing: isGroup, protocol, deviceid, groupId, online } = thing
  const common = { index, name, uiid, apikey, itemType, isGroup, params: toJS(protocol.updateToWatch?.() ?? {}) }
  if (!isGroup) return { ...common, thingId: deviceid, online }
  const subDeviceList = (thing as GroupEntity).deviceList.map((member) => member.deviceid)
  return { ...common, thingId: groupId, mainDeviceid: thing.mainDeviceId, subDeviceList }
}
const formatScene = ({ id, name, iconIndex, familyid, familyName }: SceneEntity): Params => ({
  id,
  name,
  iconIndex,
  familyid,
  familyName,
})

/** What the statistics already have about this phone's watch. */
interface Reported {
  isPaired?: boolean
  isWatchInstalled?: boolean
  isRemoved?: boolean
}
/** Reports to the statistics whether there is a watch with the app. Each fact counts once for each installation. */
async function _statisticsWatchUser(): Promise<void> {
  const { isPaired, isInstalled } = watchState
  const before = (await DataStorageUtils.get<Reported>(StorageKeys.WATCH_USER_STATISTICS)) ?? {}
  const { WATCH_USER_ISPAIRED, WATCH_USER_ISWATCHINSTALLED, WATCH_USER_isREMOVED } = EVENT_VALUE.WATCH_USER
  const facts = [
    ['isPaired', isPaired, WATCH_USER_ISPAIRED],
    ['isWatchInstalled', isInstalled, WATCH_USER_ISWATCHINSTALLED],
    ['isRemoved', isPaired && !isInstalled, WATCH_USER_isREMOVED],
  ] as const
  const fresh = facts.filter(([name, isTrue]) => isTrue && !before[name])
  for (const [, , value] of fresh)
    StatisticsUtil.onSubmitStatisticsEvent(EVENT_ID.WATCH_USER, EVENT_KEY.WATCH_USER, value)
  const added = Object.fromEntries(fresh.map(([name]) => [name, true]))
  if (fresh.length) await DataStorageUtils.save(StorageKeys.WATCH_USER_STATISTICS, { ...before, ...added })
}

/** Keeps the app on a paired watch up to date. */
class Manager {
  private readonly tokens = new ClientTokens(StorageKeys.APPLE_WATCH_AT_RT_KEYS, companionAppIds.watch)
  /** What the watch has, as far as the phone knows. */
  private _applicationContext: Partial<Context> = {}
  private hasAnswer = false

  /** Asks the phone about its watch, until it has answered. */
  async init(): Promise<void> {
    if (this.hasAnswer) return
    const [isPaired, isInstalled, isInReach] = await Promise.all([
      WatchModule.getIsPaired(),
      WatchModule.getIsWatchAppInstalled(),
      WatchModule.getReachability(),
    ])
    LogUtil.info('WatchSyncManager ', 'paired ', isPaired, ' in reach ', isInReach)
    if (isPaired && isInstalled) {
      const { seq: _, ...context } = await WatchModule.getApplicationContext()
      this._applicationContext = context
    }
    this.hasAnswer = true
    Object.assign(watchState, { isPaired, isInstalled })
    void attempt('watch statistics', _statisticsWatchUser)
  }

  /** What the watch should have. Undefined while lists are loading: the watch has newer ones than this phone has kept. */
  @computed private get context(): Context | undefined {
    if (!currentUserStore.at) return { userInfo: {}, deviceList: [], sceneList: [] }
    if (!allThings.hasCurrent) return undefined
    return {
      userInfo: { ...this.tokens.pair, ...describeUser() },
      deviceList: watchThings.shown.map(_formatThingData),
      sceneList: watchScenes.shown?.map(formatScene) ?? this._applicationContext.sceneList ?? [],
    }
  }

  /** Sends changes to the watch, and answers its messages, from now on. Returns a function that ends this. */
  start(): () => void {
    const stops = [
      onNativeEvent('watchPaired', (isPaired) => {
        watchState.isPaired = isPaired
        if (!isPaired) this._applicationContext = {} // the next one knows nothing yet
      }),
      onNativeEvent('watchInstalled', (isInstalled) => {
        watchState.isInstalled = isInstalled
        if (isInstalled) this.sendAnew()
      }),
      onNativeEvent('watchMessage', ({ message, replyId }) => {
        WatchModule.replyToMessage(replyId, { error: 0 })
        this._onMessage(message)
      }),
      reaction(
        () => watchState.isPaired && this.context,
        () => this.send(),
        { delay: gatherTime, fireImmediately: true },
      ),
    ]
    return () => stops.forEach((stop) => stop())
  }
  private _onMessage({ type }: Params): void {
    if (type === 'refresh') this.sendAnew()
  }

  /** Sends everything, even if nothing has changed. */
  private sendAnew(): void {
    this._applicationContext = { sceneList: this._applicationContext.sceneList }
    this.send()
  }
  /** Sends everything, if anything has changed. */
  private send(): void {
    const { context } = this
    if (!watchState.isPaired || !context || isSame(context, this._applicationContext)) return
    this._applicationContext = context
    this._updateApplicationContext(context)
  }
  /** Sends the data to the watch twice: as the state for its next start, and as a message, should it run. */
  private _updateApplicationContext(context: Context): void {
    const message = { ...context, seq: Date.now() }
    const fail = (error: unknown) => LogUtil.warn('WatchSyncManager ', 'message ', nameFailure(error))
    LogUtil.info('WatchSyncManager ', 'devices ', context.deviceList.length, ' scenes ', context.sceneList.length)
    WatchModule.updateApplicationContext(message)
    WatchModule.sendMessage(message, () => undefined, fail)
  }

  /** Makes a change that the watch has asked for, without sending it back. Other changes are still sent. */
  changeByWatch(change: () => void): void {
    if (!watchState.isPaired) return change()
    const before = this.context?.deviceList ?? []
    change()
    const after = this.context?.deviceList ?? []
    this._applicationContext.deviceList = this._applicationContext.deviceList?.map((known) => {
      const place = before.findIndex(({ thingId }) => thingId === known['thingId'])
      return isSame(known, before[place]) ? (after[place] ?? known) : known
    })
  }

  /** Loads the signed-in user's tokens and scenes for the watch. */
  async synchronousUserInfoDataToWatch(): Promise<void> {
    if (!watchState.isPaired || !currentUserStore.at) return
    await this.tokens.provide()
    if (!watchScenes.shown) await sceneHttp.requestIWatchSceneList()
  }
  /** Renews the watch's tokens, after the app has got new ones. */
  async refreshAccessToken(): Promise<void> {
    if (watchState.isPaired) await this.tokens.renew()
  }
  /** At a sign-out: removes the user's data from the watch. */
  async updateAllStatus(): Promise<void> {
    if (!phone.isIOS) return
    watchScenes.clear()
    await this.tokens.forget()
    this.send()
  }
}
export const WatchSyncManager = new Manager()
