import { due } from '../../../core/due/due'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { isSame } from '../../../things/changes/mergeEdits'
import { readParams } from '../../../things/changes/ofThing'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { ensureScenes } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { loadSceneTypes } from '../../../things/templates/later'
import { toast } from '../../../ui/toasts/ToastUtil'
import { askToFinish } from '../shared/askToFinish'
import { modeKeys } from './protocol'

// A scene that arms a mode contains all settings of the mode. After a change it has to be renewed, or it brings the old
// ones back.

declare module '../../../core/due/due' {
  interface DueKinds {
    /** The id is that of a hub whose scenes still contain old settings. */
    guardScenes: { home: string }
  }
}

/** Loads the scenes, unless they are there. Fails if the cloud doesn't answer, as some may have old settings then. */
async function loadScenes(hub: Thing): Promise<void> {
  await ensureScenes()
  if (!SceneStore.isFinishRequest) throw new Error('the scenes are unknown')
  await loadSceneTypes([hub])
}
/** Updates the scenes that arm the hub with the present settings of its modes. False if some keep old settings. */
async function renewScenes(hub: Thing): Promise<boolean> {
  try {
    await loadScenes(hub)
    return await SceneStore.updateSceneListWithSettings(hub)
  } catch (error) {
    LogUtil.warn('DORRIK ', 'scenes keep an old mode ', nameFailure(error))
    return false
  }
}

/**
 * Runs `change`, which changes a mode of the hub, then updates the scenes. Returns the hub's answer without waiting for
 * them.
 */
export function withScenes(hub: Thing, change: () => Promise<boolean>): Promise<boolean> {
  const { userId } = currentUserStore
  return due.runAnsweringEarly(
    'guardScenes',
    hub.deviceid,
    { home: homeStore.currentHome.id },
    async (answer: Answer) => {
      const isDone = await change()
      answer(isDone)
      if (!isDone) return false // without an answer the hub may have taken the change
      if (await renewScenes(hub)) return true
      // a scene would arm the hub with old settings
      if (currentUserStore.userId === userId) toast('GUARD_SCENES_OLD', { name: hub.name })
      return false
    },
  )
}
type Answer = (isDone: boolean) => void

/** Whether a scene would arm the hub with old settings. */
async function hasOldScene(hub: Thing): Promise<boolean> {
  await readParams(hub, modeKeys) // another phone may have changed them
  await loadScenes(hub)
  return SceneStore.findScenesWithOldSettings(hub).length > 0
}

/** Updates scenes that couldn't be updated before; after ten minutes it asks the user first. Returns how to stop. */
export const followLateScenes = (): (() => void) =>
  due.follow('guardScenes', {
    canFinish: ({ detail: { home } }) => homeStore.currentHome.id === home && ThingsStore.isKnownWhole,
    async finish({ id }) {
      const hub = ThingsStore.findDeviceEntityById(id)
      if (!hub) return true
      const getModes = () => modeKeys.map((key) => toCurrent(hub).params[key])
      const known = getModes()
      await readParams(hub, modeKeys) // another phone may have changed them
      const isDone = await renewScenes(hub)
      return isDone && isSame(known, getModes()) // the cloud may have had old modes, as the hub reports late: look again
    },
    async late({ id }) {
      const hub = ThingsStore.findDeviceEntityById(id)
      if (!hub || !(await hasOldScene(hub))) return true
      const { name } = hub
      const mayFinish = await askToFinish(name, I18n.t('GUARD_SCENES_DUE', { name }))
      if (!mayFinish) return false // the scenes still arm the hub, so the question comes again
      const isDone = await renewScenes(hub)
      if (!isDone) toast('GUARD_SCENES_DUE', { name })
      return isDone
    },
  })
