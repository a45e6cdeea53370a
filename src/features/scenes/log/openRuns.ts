import { LogUtil } from '../../../core/log/LogUtil'
import { nameFailure } from '../../../core/errors/nameFailure'
import type { ScreenNavigation } from '../../../core/module'
import { beforeNewest } from '../../../things/history/Pager'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneHistory } from '../../../things/scenes/SceneHistory'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import type { Params } from '../../../things/templates/template'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { SceneLog } from '../routes'

const pageSize = 20

/** The cloud keeps runs in two forms. */
function readLog(scene: SceneEntity, record: Params): SceneLog {
  if (record['sceneRec']) return SceneEntity.createLogObjFromServerLog(scene, record) as SceneLog
  const { taskList, triggerStamp } = SceneHistory.createFromServer(record)
  const then = new SceneEntity(scene)
  then.changeTaskList(taskList)
  return { scene: then, createTime: triggerStamp }
}
function readLogs(scene: SceneEntity, histories: readonly Params[]): SceneLog[] {
  return histories.flatMap((record) => {
    try {
      const log = readLog(scene, record)
      if (Number.isNaN(new Date(log.createTime).getTime())) throw new Error('nobody knows when')
      return [log]
    } catch (error) {
      LogUtil.warn('openRuns ', 'a run cannot be read ', nameFailure(error))
      return []
    }
  })
}

/** The runs of one scene, on a page of their own. */
export async function openRuns(navigation: ScreenNavigation, scene: SceneEntity): Promise<void> {
  const reading = sceneHttp.getSceneHistories(scene, beforeNewest(), pageSize)
  if (!(await LoadingUtil.during(reading))) return
  try {
    const { error, data } = await reading
    if (error !== 0 || !Array.isArray(data?.histories)) throw { error }
    navigation.navigate('SceneLogTimeLineScreen', {
      sceneLogList: readLogs(scene, data.histories),
      centerText: scene.name,
    })
  } catch (error) {
    LogUtil.error('openRuns ', scene.id, ' ', nameFailure(error))
    toast('WS_HANDLE_TIME_OUT')
  }
}
