import { runInAction } from 'mobx'
import { I18n } from '../../core/texts/I18n'
import { writeList } from '../../core/util/words'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { ask } from '../model/askCloud'
import { freshness } from '../model/freshness'
import { adaptTask, mayHaveMisuse, refreshChannels } from './findMisused'
import type { SceneEntity } from './SceneEntity'
import { SceneStore } from './SceneStore'

/** The user's scenes with an action that its device no longer accepts, as the device has another use by now. */
export const getMisfits = (): SceneEntity[] =>
  SceneStore.getLikely(mayHaveMisuse).filter(
    (scene) =>
      scene.isReadable && scene.isBelongToCurrenUser && scene.taskList.some((task) => adaptTask(task)[0] !== task),
  )

/** Asks the user whether to remove actions that their devices no longer accept, and removes them. */
export async function offerToAdapt(): Promise<void> {
  const scenes = getMisfits()
  const isWanted =
    scenes.length > 0 &&
    (await DialogUtil.askWarnDialog({
      title: I18n.t('SCENES_MISFIT_ASK'),
      desc: I18n.t('SCENES_MISFIT_DESC', { scenes: writeList(scenes.map(({ name }) => name)) }),
      confirmText: I18n.t('SCENES_CHANGE'),
      cancelText: I18n.t('CANCEL'),
    }))
  if (!isWanted) return
  const adapt = (fresh: SceneEntity) => runInAction(() => (fresh.taskList = fresh.taskList.flatMap(adaptTask)))
  await ask(async () => {
    // another phone may have given the devices their old use back
    if (!freshness.hasHeardAll) await freshness.load()
    const areKnown = (await Promise.all(scenes.map(refreshChannels))).every(Boolean)
    return { error: areKnown && (await SceneStore.changeAll(scenes, adapt)) ? 0 : -1 }
  })
}
