import type { Params } from '../templates/template'
import type { SceneEntity } from './SceneEntity'

/** A watch, home-screen widgets and voice shortcuts show scenes too; who looks after them fills this. */
export const sceneCompanions = {
  pairedWatch: (): boolean => false,
  setShowForWatchScenes: (_scenes: Params[]): unknown => undefined,
  countWatchScenes: (): number => 0,
  removeSceneSiri: (_scene: SceneEntity): unknown => undefined,
  updateScene: (_scene: SceneEntity): unknown => undefined,
  deleteScene: (_scene: SceneEntity): unknown => undefined,
  updateLoginStatus: (): unknown => undefined,
}
