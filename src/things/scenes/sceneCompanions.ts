import type { Params } from '../templates/template'
import type { SceneEntity } from './SceneEntity'

/** Keeps watches, home-screen widgets and voice shortcuts up to date with the scenes. `features/widgets` fills it in. */
export const sceneCompanions = {
  pairedWatch: (): boolean => false,
  /** Takes over the cloud's list of the scenes that the watch shows. */
  setShowForWatchScenes: (_scenes: Params[]): unknown => undefined,
  removeSceneSiri: (_scene: SceneEntity): unknown => undefined,
  updateScene: (_scene: SceneEntity): unknown => undefined,
  deleteScene: (_scene: SceneEntity): unknown => undefined,
  /** Updates all widgets for scenes, after the list was loaded or the user has changed. */
  updateLoginStatus: (): unknown => undefined,
}
