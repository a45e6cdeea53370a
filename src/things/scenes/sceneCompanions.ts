import type { Params } from '../templates/template'
import type { SceneEntity } from './SceneEntity'

/** Keeps watches, home-screen widgets and voice shortcuts up to date with the scenes. `features/widgets` fills it in. */
export const sceneCompanions = {
  /** Whether a watch is paired with the phone. */
  pairedWatch: (): boolean => false,
  /** Takes over the cloud's list of the scenes that the watch shows. */
  setShowForWatchScenes: (_scenes: Params[]): unknown => undefined,
  /** Deletes the voice shortcut of a scene. */
  removeSceneSiri: (_scene: SceneEntity): unknown => undefined,
  /** Updates the widgets and voice shortcuts of a scene that the user has saved. */
  updateScene: (_scene: SceneEntity): unknown => undefined,
  /** Removes a deleted scene from its widgets. */
  deleteScene: (_scene: SceneEntity): unknown => undefined,
  /** Updates all widgets for scenes, after the list was loaded or the user has changed. */
  updateLoginStatus: (): unknown => undefined,
}
