import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { ThingsStore } from '../model/ThingsStore'
import { loadSceneTypes } from '../templates/later'
import type { Params } from '../templates/template'
import { sceneCompanions } from './sceneCompanions'
import { sceneHttp } from './sceneHttp'
import { SceneStore } from './SceneStore'

let newest: Promise<void> | undefined

/**
 * Loads the list. If a newer load has begun meanwhile, this one waits for it and ends as it does. If this phone has changed a
 * scene meanwhile, the list is out of date and read again.
 */
function load(read: () => Promise<Params[] | false>): Promise<void> {
  const { apikey } = currentUserStore
  const isSignedIn = () => Boolean(currentUserStore.at) && apikey === currentUserStore.apikey
  const run = async (): Promise<void> => {
    while (isSignedIn()) {
      const { changes } = SceneStore
      const answer = await read().catch((error: unknown) => ({ error }))
      await loadSceneTypes(ThingsStore.thingsList) // watches, widgets and voice shortcuts read them without watching
      if (!isSignedIn()) return
      if (own !== newest) return newest
      if (answer && 'error' in answer) throw answer.error
      if (!answer) return
      if (changes === SceneStore.changes) return SceneStore.setSceneList(answer)
    }
  }
  const own = run()
  newest = own
  return own
}

/** Loads all scenes of the user; throws if that fails. */
export async function requestAllSceneList(): Promise<void> {
  try {
    await load(sceneHttp.readAllSceneList)
  } catch (error) {
    LogUtil.error('sceneHttp ', 'all scenes ', (error as { error?: number })?.error)
    throw error
  }
  if (sceneCompanions.pairedWatch()) void sceneHttp.requestIWatchSceneList().catch(() => undefined)
  sceneCompanions.updateLoginStatus()
}

/** Loads the scenes unless they are known. */
export async function ensureScenes(): Promise<void> {
  if (!SceneStore.isFinishRequest) await requestAllSceneList()
}

/** Loads the scenes kind by kind. Always returns false: the list is in the store. No page uses it. */
export async function requestSceneList(): Promise<false> {
  await load(sceneHttp.readSceneList)
  return false
}
