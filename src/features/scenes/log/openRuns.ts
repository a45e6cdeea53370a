import { LogUtil } from '../../../core/log/LogUtil'
import { nameFailure } from '../../../core/errors/nameFailure'
import type { ScreenNavigation } from '../../../core/module'
import type { Result } from '../../../core/result'
import { isRecord, readNumber, toList } from '../../../core/util/outside'
import { Pager } from '../../../things/history/Pager'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SceneHistory } from '../../../things/scenes/SceneHistory'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { sceneGone } from '../../../things/scenes/SceneStore'
import type { Params } from '../../../things/templates/template'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { SceneLog } from '../routes'

/**
 * The kinds of actions for which an older record is enough: it has only the results of devices, but pauses and notices can
 * hardly fail.
 */
const knownKinds = ['device', 'delay', 'pushNotify']
/** In ms; NaN without a time. */
function getRunTime(record?: Params): number {
  const time = record?.['sceneRec']?.updateTime ?? record?.['ts']
  return new Date(readNumber(time) ?? time ?? NaN).getTime()
}
/** Reads the cloud's record of a run, which comes in an older or a newer form. */
function readLog(scene: SceneEntity, record: Params): SceneLog {
  const createTime = getRunTime(record)
  if (Number.isNaN(createTime)) throw new Error('no time')
  if (record['sceneRec']) {
    const actions = toList<Params>(record['sceneRec'].operations).filter(isRecord)
    const isPartial = actions.some((one) => !knownKinds.includes(one['actionType']))
    return { scene: SceneEntity.createLogObjFromServerLog(scene, record).scene, createTime, isPartial }
  }
  const then = new SceneEntity(scene)
  then.changeTaskList(SceneHistory.createFromServer(record).taskList)
  return { scene: then, createTime }
}

/** Loads the runs of one scene page by page, newest first. */
export class SceneRuns extends Pager<Params, SceneLog> {
  override PAGE_SIZE = 20
  constructor(private readonly scene: SceneEntity) {
    super()
  }
  protected override request(from: number) {
    return sceneHttp.getSceneHistories(this.scene, from, this.PAGE_SIZE)
  }
  protected override getPage(data?: Params): unknown {
    return data?.['histories']
  }
  protected override getRows(page: readonly Params[]): SceneLog[] {
    return page.flatMap((record) => {
      try {
        return [readLog(this.scene, record)]
      } catch (error) {
        LogUtil.warn('openRuns ', 'a run cannot be read ', nameFailure(error))
        return []
      }
    })
  }
  override getFromTimeStamp(record: Params, current: number): number {
    return Math.min(getRunTime(record) || current, current)
  }
}

/** Opens a page with the runs of one scene. */
export async function openRuns(navigation: ScreenNavigation, scene: SceneEntity): Promise<void> {
  const runs = new SceneRuns(scene)
  if (!(await LoadingUtil.during(runs.getData()))) return
  const { error } = (runs.failure ?? {}) as Partial<Result>
  if (runs.hasFailed) toast(error === sceneGone ? 'SCENE_GONE' : 'WS_HANDLE_TIME_OUT')
  else navigation.navigate('SceneLogTimeLineScreen', { sceneLogList: runs.listData, centerText: scene.name, runs })
}
