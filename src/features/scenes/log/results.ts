import type { TextKey } from '../../../core/texts/I18n'
import type { SceneHistoryNew } from '../../../things/scenes/SceneHistoryNew'
import type { SceneTask } from '../../../things/scenes/SceneTask'

/** Whether an action has worked. */
export const hasWorked = ({ result = 0 }: SceneTask): boolean => result === 0

/** Whether all actions have worked; false for a run without any. */
export const hasRunWell = (tasks: readonly SceneTask[]): boolean => tasks.length > 0 && tasks.every(hasWorked)

const reasons: Readonly<Record<number, TextKey>> = {
  405: 'SCENE_LOG_GONE',
  406: 'SCENE_LOG_NOT_ALLOWED',
  503: 'SCENE_LOG_OFFLINE',
  504: 'SCENE_LOG_SILENT',
  4000: 'SCENE_LOG_SILENT',
  10000: 'SCENE_LOG_SILENT',
}
/** Why an action has failed; undefined if it has worked. */
export const getReason = (task: SceneTask): TextKey | undefined =>
  hasWorked(task) ? undefined : (reasons[task.result ?? -1] ?? 'SCENE_LOG_REFUSED')

const causes: Readonly<Record<string, TextKey>> = {
  manual: 'SCENE_LOG_BY_TAP',
  condition: 'SCENE_LOG_BY_ITSELF',
  scene: 'SCENE_LOG_BY_SCENE',
  nfc: 'SCENE_LOG_BY_TAG',
}
/** What started a run, in words. */
export const getCause = ({ triggerType }: SceneHistoryNew): TextKey | undefined => causes[triggerType]
