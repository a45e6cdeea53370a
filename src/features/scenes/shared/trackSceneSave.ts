import { CUSTOM_GA_PARAMS } from '../../../connectivity/statistics/events'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import { SceneEntity } from '../../../things/scenes/SceneEntity'

/** What is reported of a trigger or an action: its kind or device type, and its description. */
type Entry = readonly [track: string | number | null, description?: string]

function getTriggers({ condition }: SceneEntity): Entry[] {
  if (!condition) return []
  if (condition.type === 'click' || condition.type === 'nfc') return [[condition.type]]
  return condition.triggers.map((one) => [one.deviceInfo?.device?.uiid ?? one.type, one.getConditionDesc()])
}
const getTasks = ({ taskList }: SceneEntity): Entry[] =>
  taskList.map((task) => [
    (task.deviceTask ?? task.localDeviceTask)?.device?.uiid ?? task.type,
    task.getOperationDesc(),
  ])

const toParams = (name: string, entries: readonly Entry[]) =>
  entries.map(([track, desc]) => ({ [`${name}_${track}`]: track, [`${name}_${track}_content`]: desc }))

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
