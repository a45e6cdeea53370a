/*
 * Turns a server record of one scene run into an object that holds what started it and its actions
 * with their results. Triggers and actions each go through their own class's reader, and entries
 * for which that gives nothing are dropped. The log of all scenes reads its actions with the same
 * function.
 */
import { toList } from '../../core/util/outside'
import type { Params } from '../templates/template'
import { SceneConditionTrigger } from './SceneConditionTrigger'
import { SceneTask } from './SceneTask'

export const SCENE_HISTORY_TRIGGER_TYPE = {
  SCENE_LOG_TRIGGER_TYPE_MANUAL: 'manual',
  SCENE_LOG_TRIGGER_TYPE_CONDITION: 'condition',
  SCENE_LOG_TRIGGER_TYPE_SCENE: 'scene',
  SCENE_LOG_TRIGGER_TYPE_NFC: 'nfc',
} as const
type TriggerType = (typeof SCENE_HISTORY_TRIGGER_TYPE)[keyof typeof SCENE_HISTORY_TRIGGER_TYPE]

/** Reads the actions of a run. Empty ones are left out. */
export const readActions = (operations: unknown): SceneTask[] =>
  toList<Params>(operations).flatMap((one) => SceneTask.createFromServerData(one) ?? [])

/** One run of a scene: what started it, and how each of its actions ended. */
export class SceneHistory {
  triggerType: TriggerType | null = null
  triggers: SceneConditionTrigger[] = []
  taskList: SceneTask[] = []
  /** In ms. */
  triggerStamp = 0

  static createFromServer({ triggerType = 'manual', triggers, operations, scene, ts }: Params): SceneHistory {
    // A run started by another scene names it in `scene`; wrapped as a single trigger record, it
    // passes through the same reader as the rest.
    const started =
      triggerType === 'scene' ? [{ triggerType: 'scene', otherSceneInfo: scene }] : toList<Params>(triggers)
    return Object.assign(new SceneHistory(), {
      triggerType,
      triggers: started.flatMap((one) => SceneConditionTrigger.createFromServerData(one) ?? []),
      taskList: readActions(operations),
      triggerStamp: ts,
    })
  }
  /**
   * An action without a result counts as successful: results 0 and undefined give false, 0 and -1
   * give true.
   */
  get hasFailed(): boolean {
    return this.taskList.some(({ result = 0 }) => result !== 0)
  }
  toJson(): Params {
    const { triggerType, triggers, taskList, triggerStamp } = this
    return {
      triggerType,
      triggers: triggers.map((one) => one.toJson()),
      taskList: taskList.map((one) => one.toJson()),
      triggerStamp,
    }
  }
}
