import { useEffect, useState } from 'react'
import { requestSceneList } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'

/** Loads the home's scenes, which the user can put on the panel's screen. */
export function useScenes() {
  const [turn, setTurn] = useState(0)
  const [hasFailed, setFailed] = useState(false)
  useEffect(() => {
    if (SceneStore.isFinishRequest) return
    void requestSceneList().then(
      () => setFailed(false),
      () => setFailed(true),
    )
  }, [turn])
  return { hasFailed: hasFailed && !SceneStore.isFinishRequest, retry: () => setTurn(turn + 1) }
}
