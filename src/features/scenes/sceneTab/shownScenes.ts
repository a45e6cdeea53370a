import { observable, runInAction } from 'mobx'
import { simplify } from '../../../core/util/simplify'
import { homeStore } from '../../../things/model/HomeStore'
import { SceneType } from '../../../things/scenes/sceneContract'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../things/scenes/SceneStore'

/** The home whose scenes are shown; undefined for all homes, also if the chosen one no longer exists. */
export function getChosenHome(): { id?: string; name?: string } | undefined {
  const { sceneFilterFamily } = SceneStore
  if (sceneFilterFamily.id === SceneStore.defaultSceneFilterfamily().id) return undefined
  // the homes haven't been loaded yet: the stored name is enough
  if (!homeStore.homeList.length) return sceneFilterFamily
  return homeStore.homeList.find(({ id }) => id === sceneFilterFamily.id)
}

/** The kind of the scene that has last come into one of the tab's lists: the tab goes there. */
export const madeLast = observable.box<{ type: SceneType } | undefined>(undefined, { deep: false })

/** Makes the tab show a scene that is new in its list, even if another home or the other kind of scenes was chosen. */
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

/** Finds scenes by their names, among those that are shown. */
export function findScenes(showType: SceneType, text: string): SceneEntity[] {
  const needle = simplify(text)
  return getShownScenes(showType).filter(({ name }) => simplify(name).includes(needle))
}
