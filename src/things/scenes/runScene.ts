import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { WsErrors } from '../../connectivity/socket/wsErrors'
import { ERROR_CODE_APP_MAP } from '../../core/errors/HttpErrorCodes'
import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import type { SceneEntity } from './SceneEntity'
import { sceneHttp } from './sceneHttp'
import type { SceneTask } from './SceneTask'
import { sceneWorld } from './sceneWorld'

const undone = (): Result => ({ error: ERROR_CODE_APP_MAP.ERROR_CODE_APP_DEFAULT_CODE })

async function sendLocalTask({ localDeviceTask }: SceneTask): Promise<Result> {
  const device = localDeviceTask?.device
  if (!device) return undone()
  return OperatorUtils.handle(device, localDeviceTask.getSendParams().params)
}

/** Devices that a hub reaches locally are told one after the other; the first failure ends it. */
async function sendLocalTasks(scene: SceneEntity): Promise<Result> {
  const tasks = scene.taskList.filter(({ type }) => type === 'localDevice')
  if (tasks.length && !(await scene.checkTriggersAndTasksDeviceInfo())) return undone()
  for (const task of tasks) {
    const result = await sendLocalTask(task)
    if (result.error !== 0) return result
  }
  return { error: 0 }
}

/** Scenes may switch automations on or off: shows that in the list at once. */
function followSwitches({ taskList }: SceneEntity): void {
  for (const { actionTask } of taskList) {
    const target = actionTask && sceneWorld.findScene(actionTask.id)
    if (target && actionTask.action !== 'operate') target.validity = actionTask.action === 'enable'
  }
}

/** The cloud runs the scene; the app itself sends the actions for devices that only a hub reaches. Answers the first failure. */
export async function runScene(scene: SceneEntity): Promise<Result> {
  let cloud = undone()
  if (scene.condition?.type !== 'click') return cloud
  try {
    cloud = { error: (await sceneHttp.excuteScene(scene)).error }
    if (cloud.error === WsErrors.ERROR_OTHER_WORK.error) return cloud
    if (cloud.error === 0) followSwitches(scene)
    const local = await sendLocalTasks(scene)
    return cloud.error === 0 ? local : cloud
  } catch (error) {
    LogUtil.error('sendNormalOperations errLog: ', scene.id, ' ', nameFailure(error))
    if (cloud.error === 0) return undone()
    // without an answer it may have run all the same: the code tells this apart from a refusal
    return { error: (error as Partial<Result>)?.error || cloud.error }
  }
}
