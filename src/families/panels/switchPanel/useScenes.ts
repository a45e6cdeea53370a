import { ensureScenes } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { useLoaded } from '../../../ui/page/useLoaded'

/** Loads the scenes, which the user can put on the panel's screen. */
export function useScenes() {
  const { hasFailed, retry } = useLoaded('scenes', ensureScenes)
  return { hasFailed: hasFailed && !SceneStore.isFinishRequest, retry }
}
