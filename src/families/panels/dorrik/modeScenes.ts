import { reaction } from 'mobx'
import { nameFailure } from '../../../core/errors/nameFailure'
import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { isAwake } from '../../../core/session/isAwake'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { I18n } from '../../../core/texts/I18n'
import { readParams } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { requestSceneList } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { loadSceneTypes } from '../../../things/templates/later'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { modeKeys } from './protocol'

// Scenes that arm a mode hold all its settings, and would bring back the old ones.

/** The hubs of which some still would, by id: the app may end before the cloud takes the new ones. */
const lateKey = 'GUARD_SCENES_LATE'
const changeLate = (change: (ids: string[]) => string[]): Promise<void> =>
  DataStorageUtils.change<string[]>(lateKey, (ids) => change(ids ?? []))

/** False when some scenes keep an old mode. */
async function renewScenes(hub: Thing): Promise<boolean> {
  try {
    if (!SceneStore.isFinishRequest) await requestSceneList()
    await loadSceneTypes([hub])
    return await SceneStore.updateSceneListWithSettings(hub)
  } catch (error) {
    LogUtil.warn('DORRIK ', 'scenes keep an old mode ', nameFailure(error))
    return false
  }
}

/** A mode has changed. */
export async function followMode(hub: Thing): Promise<void> {
  const { apikey } = currentUserStore
  if ((await renewScenes(hub)) || currentUserStore.apikey !== apikey) return
  ToastUtil.showToast(I18n.t('GUARD_SCENES_OLD', { name: hub.name })) // nobody may arm with one and rely on it
  await attempt('late scenes', () => changeLate((ids) => [...new Set([...ids, hub.deviceid])]))
}

async function renewLate(): Promise<void> {
  for (const id of (await DataStorageUtils.get<string[]>(lateKey)) ?? []) {
    const hub = ThingsStore.findDeviceEntityById(id)
    if (!hub) continue // it waits until its home is shown
    await readParams(hub, modeKeys) // somebody else may have changed them meanwhile
    if (await renewScenes(hub)) await changeLate((ids) => ids.filter((one) => one !== id))
  }
}

/** What was refused is tried again with each start, connection and return to the app. Answers how to stop. */
export const followLateScenes = (): (() => void) =>
  reaction(
    () => Boolean(currentUserStore.at) && ThingsStore.isWhole && isAwake(),
    (isReady) => void (isReady && attempt('late scenes', renewLate)),
    { fireImmediately: true },
  )

export const forgetLateScenes = (): Promise<void> => DataStorageUtils.delete(lateKey)
