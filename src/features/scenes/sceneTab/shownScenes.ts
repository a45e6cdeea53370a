import { observable, runInAction } from 'mobx'
import { simplify } from '../../../core/util/simplify'
import { homeStore } from '../../../things/model/HomeStore'
import { SceneType } from '../../../things/scenes/sceneContract'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../things/scenes/SceneStore'

/** The home whose scenes are shown; nothing stands for all homes. One that is there no more hides no scenes. */
export function getChosenHome(): { id?: string; name?: string } | undefined {
  const { sceneFilterFamily } = SceneStore
  if (sceneFilterFamily.id === SceneStore.defaultSceneFilterfamily().id) return undefined
  // Until the homes have come, the stored name has to do.
  if (!homeStore.homeList.length) return sceneFilterFamily
  return homeStore.homeList.find(({ id }) => id === sceneFilterFamily.id)
}

/** In which list the scene stands that was made last: its page shows that one. */
export const madeLast = observable.box<{ type: SceneType } | undefined>(undefined, { deep: false })

/** Who has just made a scene finds it in the list, though another home or another kind was shown. */
export function bringIntoView({ familyid: id, familyName: name, condition }: SceneEntity): void {
  const home = getChosenHome()
  if (home && home.id !== id) SceneStore.saveSceneFilterFamily({ id, name })
  runInAction(() => madeLast.set({ type: condition?.type === 'click' ? SceneType.Manual : SceneType.Auto }))
}

/** The scenes of one kind in the homes that the user has chosen. */
export function getShownScenes(showType: SceneType): SceneEntity[] {
  const { sceneList } = SceneStore
  const home = getChosenHome()
  const kept = home ? sceneList.filter(({ familyid }) => familyid === home.id) : sceneList
  return showType === SceneType.Manual ? SceneStore.getNormalSceneList(kept) : SceneStore.getInterSceneList(kept)
}

export function findScenes(showType: SceneType, text: string): SceneEntity[] {
  const needle = simplify(text)
  return getShownScenes(showType).filter(({ name }) => simplify(name).includes(needle))
}
