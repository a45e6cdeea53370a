import type { Params } from '../templates/template'
import type { SceneEntity } from './SceneEntity'

/** For watch, home-screen widgets and voice shortcuts, which show scenes, too. `features/widgets` fills it in. */
export const sceneCompanions = {
  pairedWatch: (): boolean => false,
  setShowForWatchScenes: (_scenes: Params[]): unknown => undefined,
  removeSceneSiri: (_scene: SceneEntity): unknown => undefined,
  updateScene: (_scene: SceneEntity): unknown => undefined,
  deleteScene: (_scene: SceneEntity): unknown => undefined,
  updateLoginStatus: (): unknown => undefined,
}
