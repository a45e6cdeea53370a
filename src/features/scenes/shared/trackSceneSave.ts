import { CUSTOM_GA_PARAMS } from '../../../connectivity/statistics/events'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import { SceneEntity } from '../../../things/scenes/SceneEntity'

/** What is reported of a trigger or an action: its kind or device type, but nothing that the user has written. */
type Track = string | number | null

function getTriggers({ condition }: SceneEntity): Track[] {
  if (!condition) return []
  if (condition.type === 'click' || condition.type === 'nfc') return [condition.type]
  return condition.triggers.map((one) => one.deviceInfo?.device?.uiid ?? one.type)
}
const getTasks = ({ taskList }: SceneEntity): Track[] =>
  taskList.map((task) => (task.deviceTask ?? task.localDeviceTask)?.device?.uiid ?? task.type)

/** Reports to the statistics what kinds of scenes people build. */
export function trackSceneSave(scene: SceneEntity, mode: 'add' | 'edit' = 'edit'): void {
  try {
    const triggers = getTriggers(scene).map((track) => [`Trigger_${track}`, track])
    const tasks = getTasks(scene).map((track) => [`Task_${track}`, track])
    const { SceneAddSaveClick, SceneEditSaveClick } = CUSTOM_GA_PARAMS
    GA_eventTrackClick(mode === 'add' ? SceneAddSaveClick : SceneEditSaveClick, {
      ...Object.fromEntries([...triggers, ...tasks]),
      SceneType: scene.condition?.getSceneType(),
    })
  } catch (error) {
    LogUtil.warn('trackSceneSave ', (error as Error)?.message)
  }
}
