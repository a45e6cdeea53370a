import type { Params } from '../templates/template'
import type { SceneEntity } from './SceneEntity'

/** A watch, home-screen widgets and voice shortcuts show scenes too; the composition root connects them. */
export const sceneCompanions = {
  pairedWatch: (): boolean => false,
  setShowForWatchScenes: (_scenes: Params[]): unknown => undefined,
  updateAllStatus: (): unknown => undefined,
  updateSceneList: (_scenes: SceneEntity[]): unknown => undefined,
  removeSceneFromContext: (_id: string): unknown => undefined,
  removeSceneSiri: (_scene: SceneEntity): unknown => undefined,
  updateScene: (_scene: SceneEntity): unknown => undefined,
  deleteScene: (_scene: SceneEntity): unknown => undefined,
  updateLoginStatus: (): unknown => undefined,
}
