import { SceneType } from '../../../things/scenes/sceneContract'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneStore } from '../../../things/scenes/SceneStore'

/** The scenes of one kind in the homes that the user has chosen. */
export function getShownScenes(showType: SceneType): SceneEntity[] {
  const { sceneList, sceneFilterFamily } = SceneStore
  const isAll = sceneFilterFamily.id === SceneStore.defaultSceneFilterfamily().id
  const kept = isAll ? sceneList : sceneList.filter(({ familyid }) => familyid === sceneFilterFamily.id)
  return showType === SceneType.Manual ? SceneStore.getNormalSceneList(kept) : SceneStore.getInterSceneList(kept)
}

export function findScenes(showType: SceneType, text: string): SceneEntity[] {
  const needle = text.toLowerCase()
  return getShownScenes(showType).filter(({ name }) => name.toLowerCase().includes(needle))
}
