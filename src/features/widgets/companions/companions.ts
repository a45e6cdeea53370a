import { reaction } from 'mobx'
import { attempt } from '../../../core/launch/attempt'
import { getReturnCount } from '../../../core/session/returnCount'
import { Queues } from '../../../native/Queues'
import { thingWorld } from '../../../things/model/thingWorld'
import { sceneCompanions } from '../../../things/scenes/sceneCompanions'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { AppGroupManager } from './AppGroupManager'
import { TodayWidgetManager } from './TodayWidgetManager'
import { watchScenes } from './watchScenes'
import { watchState } from './watchState'
import { WatchSyncManager } from './WatchSyncManager'
import { watchThings } from './watchThings'

const queues = new Queues()
/** The names of updates that have been asked for, but haven't begun. */
const waiting = new Set<string>()

/**
 * Updates the watch and then the today widget, for the user who is signed in by then. One update follows the other, in the
 * background: without an answer from the cloud each takes as long as a request may.
 */
function enqueueUpdate(name: string, watch: () => Promise<void>, todayWidget: () => Promise<void>): void {
  if (waiting.has(name)) return
  waiting.add(name)
  void queues.run('companions', async () => {
    waiting.delete(name)
    await attempt('watch', () => WatchSyncManager.init())
    await attempt(`${name}, watch`, watch)
    await attempt(`${name}, today widget`, todayWidget)
  })
}

/** Gives the watch and the today widget the signed-in user's data and tokens. */
export const tellCompanions = (): void =>
  enqueueUpdate(
    'user',
    () => WatchSyncManager.synchronousUserInfoDataToWatch(),
    () => TodayWidgetManager.synchronousUserInfoDataToWidget(),
  )
/** Gives the watch and the today widget new tokens, after the app has got some. */
export const renewCompanions = (): void =>
  enqueueUpdate(
    'new tokens',
    () => WatchSyncManager.refreshAccessToken(),
    () => TodayWidgetManager.refreshAccessToken(),
  )

/** Removes the user's data from the watch and the today widget. */
export async function signOutCompanions(): Promise<void> {
  try {
    await WatchSyncManager.updateAllStatus()
  } finally {
    await TodayWidgetManager.logout()
  }
}

/** Removes the data of all users, with what they have chosen for the watch. */
export async function wipeCompanions(): Promise<void> {
  watchThings.clear()
  await signOutCompanions()
}

/** The scenes with voice commands, once the cloud's list has come. Only these are built: all of them would hold up the start. */
function findSpokenScenes(): SceneEntity[] | false {
  const ids = AppGroupManager.getSpokenIds()
  return SceneStore.isFinishRequest && SceneStore.getLikely(({ id }) => ids.includes(id))
}

/** Keeps the watch, the today widget and the voice commands up to date. Returns a function that ends this. */
export function startCompanions(): () => void {
  thingWorld.changeByWatch = (change) => WatchSyncManager.changeByWatch(change)
  sceneCompanions.setShowForWatchScenes = watchScenes.show
  void watchThings.load()
  const stops = [
    WatchSyncManager.start(),
    TodayWidgetManager.start(),
    reaction(() => watchState.isPaired, tellCompanions, { fireImmediately: true }),
    reaction(findSpokenScenes, (scenes) => scenes && AppGroupManager.renewSceneSiri(scenes), { fireImmediately: true }),
    // without an answer there were no tokens: ask again when the app is used, as the next start may be days away
    reaction(getReturnCount, (isBack) => isBack && tellCompanions()),
  ]
  return () => stops.forEach((stop) => stop())
}
