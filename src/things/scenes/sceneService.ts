import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { ThingsStore } from '../model/ThingsStore'
import { loadSceneTypes } from '../templates/later'
import type { Params } from '../templates/template'
import { sceneCompanions } from './sceneCompanions'
import { sceneHttp } from './sceneHttp'
import { SceneStore } from './SceneStore'

let newest = 0

/** Only the newest load of the same user may store or fail, and only what no change has overtaken is stored. */
async function load(read: () => Promise<Params[] | false>): Promise<void> {
  const own = ++newest
  const { at } = currentUserStore
  if (!at) return
  const isWanted = () => own === newest && at === currentUserStore.at
  for (;;) {
    const { changes } = SceneStore
    const scenes = await read().catch((error: unknown) => {
      if (isWanted()) throw error
      return false as const
    })
    await loadSceneTypes(ThingsStore.thingsList) // watches, widgets and voice shortcuts read them without watching
    if (!scenes || !isWanted()) return
    if (changes === SceneStore.changes) return SceneStore.setSceneList(scenes)
  }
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
