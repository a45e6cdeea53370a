import type { Params } from '../templates/template'
import type { SceneEntity } from './SceneEntity'

/** Keeps watches, home-screen widgets and voice shortcuts up to date with the scenes. `features/widgets` fills it in. */
export const sceneCompanions = {
  pairedWatch: (): boolean => false,
  setShowForWatchScenes: (_scenes: Params[]): unknown => undefined,
  removeSceneSiri: (_scene: SceneEntity): unknown => undefined,
  updateScene: (_scene: SceneEntity): unknown => undefined,
  deleteScene: (_scene: SceneEntity): unknown => undefined,
  updateLoginStatus: (): unknown => undefined,
}
