import { observable } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { toNumber, toText } from '../../core/util/outside'
import type { Params } from '../templates/template'
import { readActions, type SCENE_HISTORY_TRIGGER_TYPE } from './SceneHistory'
import type { SceneTask } from './SceneTask'

type TriggerType = (typeof SCENE_HISTORY_TRIGGER_TYPE)[keyof typeof SCENE_HISTORY_TRIGGER_TYPE]

/** One run in the log of all scenes. It has the scene's name of then: the scene may have been changed or deleted since. */
export class SceneHistoryNew {
  taskList: SceneTask[] = []
  /** In ms. */
  triggerStamp = 0
  sceneName = ''
  /** The scene's id. */
  sid = ''
  triggerType: TriggerType | '' = ''
  /** Whether the list shows the run's actions. */
  @observable accessor isOpen = false

  static createFromServer(record: Params): SceneHistoryNew {
    const { operations, sid = '', triggerType = '' } = record
    const sceneName = toText(record['sceneName'])
    const taskList = readActions(operations)
    LogUtil.info('SceneHistoryNew ', sid, ' ', triggerType, ' ', taskList.length)
    return Object.assign(new SceneHistoryNew(), {
      taskList,
      triggerStamp: toNumber(record['ts']),
      sceneName,
      sid,
      triggerType,
    })
  }
  /** The run as plain data. No page uses it. */
  toJson(): Params {
    return { taskList: this.taskList.map((one) => one.toJson()), triggerStamp: this.triggerStamp }
  }
}
