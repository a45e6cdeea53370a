import { putTags } from '../../../../things/changes/changeTag'
import { getUserEnding } from '../../../../things/model/DeviceTags'
import { playScene, playStoredScene } from '../../shared/playScene'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { getTempoKeys } from '../protocol/state'

/** Plays a built-in scene with the speed and brightness that the belt has for it. */
export const startScene = (belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL, mode: number): Promise<boolean> =>
  playStoredScene(belt.thing, Object.values(getTempoKeys(mode)), () => belt.getSetModeParams(mode))

/** Stores which scene was started, because the LED strip can't tell two equal ones apart. */
export function rememberRunning(belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL, id: number): void {
  belt.setCurrentDiyModeId(id)
  void putTags(belt.thing, { [`current_diy_rgb_${getUserEnding()}`]: id })
}

/** Plays a scene that the user has composed; true when the belt has accepted. */
export async function startOwnScene(belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL, id: number): Promise<boolean> {
  const { data } = belt.getDIYSceneMode(belt.diySceneMode.findIndex((scene) => scene.id === id))
  const isStarted = await playScene(belt.thing, data)
  if (isStarted) rememberRunning(belt, id)
  return isStarted
}
