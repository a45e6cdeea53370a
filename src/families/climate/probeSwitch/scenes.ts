import { type SceneOperation, VERIFY_CODE, type Verified } from '../../../things/scenes/sceneContract'
import type { SceneConditionTrigger } from '../../../things/scenes/SceneConditionTrigger'
import { SceneStore } from '../../../things/scenes/SceneStore'
import type { SceneTemplate } from '../../../things/templates/template'
import { measuringSwitchScenes } from '../scenes'

/** The device stores the limits of all scenes that it starts, up to this many of each kind. */
const maxBounds = 50
const kinds = [
  { key: 'currentTemperature', error: VERIFY_CODE.SCENE_UJM8_TEMP_LIMIT },
  { key: 'currentHumidity', error: VERIFY_CODE.SCENE_UJM8_HUM_LIMIT },
]

/** What this file needs to know of a scene's trigger. */
type Trigger = Pick<SceneConditionTrigger, 'id'> & {
  deviceInfo: { device?: { deviceid: string }; operations: Pick<SceneOperation, 'key' | 'value'>[] } | null
}
const getDeviceId = ({ deviceInfo }: Trigger) => deviceInfo?.device?.deviceid
const findOperations = ({ deviceInfo }: Trigger, key: string) =>
  deviceInfo?.operations.filter((operation) => operation.key === key) ?? []
/** Counts the limits that a trigger sets for a reading. */
const countBounds = (trigger: Trigger, key: string): number =>
  findOperations(trigger, key).flatMap(({ value }) =>
    ['minValue', 'maxValue'].filter((bound) => bound in (value ?? {})),
  ).length

/** The error if a new trigger has more limits than its switch can store; false if it can be saved. */
export function verifyConditionLimit(trigger: Trigger): Verified | false {
  const saved: Trigger[] = SceneStore.getInterSceneList(SceneStore.sceneList)
    .flatMap(({ condition }) => condition?.triggers ?? [])
    .filter((one) => getDeviceId(one) === getDeviceId(trigger))
  const refused = kinds.find(({ key }) => {
    if (!findOperations(trigger, key).length) return false
    const isSaved = saved.some((one) => one.id === trigger.id && findOperations(one, key).length)
    const count = [trigger, ...saved].reduce((sum, one) => sum + countBounds(one, key), 0)
    return !isSaved && count > maxBounds
  })
  return refused ? { error: refused.error } : false
}

export const probeSwitchScenes: SceneTemplate = {
  ...measuringSwitchScenes,
  sceneSupportGroupThing: false,
  verifyTrigger: verifyConditionLimit,
}
