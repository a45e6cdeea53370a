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

const toParams = (name: string, tracks: readonly Track[]) => tracks.map((track) => ({ [`${name}_${track}`]: track }))

/** Reports to the statistics what kinds of scenes people build. */
export function trackSceneSave(scene: SceneEntity, mode: 'add' | 'edit' = 'edit'): void {
  try {
    const params = Object.assign({}, ...toParams('Trigger', getTriggers(scene)), ...toParams('Task', getTasks(scene)))
    const { SceneAddSaveClick, SceneEditSaveClick } = CUSTOM_GA_PARAMS
    GA_eventTrackClick(mode === 'add' ? SceneAddSaveClick : SceneEditSaveClick, {
      ...params,
      SceneType: scene.condition?.getSceneType(),
    })
  } catch (error) {
    LogUtil.warn('trackSceneSave ', (error as Error)?.message)
  }
}
