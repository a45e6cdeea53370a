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
 * Only the newest load of the same user may store, and only what no change has overtaken is stored. Whoever is overtaken
 * waits for the newer one, and ends as it does: once a load has ended well, the list is there.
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

/** All scenes of the user; fails when the cloud doesn't answer well. */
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

/** The scenes in their kinds. Always false; the list is in the store when every page has come. */
export async function requestSceneList(): Promise<false> {
  await load(sceneHttp.readSceneList)
  return false
}
