import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { WsErrors } from '../../connectivity/socket/wsErrors'
import { ERROR_CODE_APP_MAP, HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { isExpected } from '../../core/util/isExpected'
import type { SceneEntity } from './SceneEntity'
import { sceneHttp } from './sceneHttp'
import type { SceneTask } from './SceneTask'
import { sceneWorld } from './sceneWorld'

/** The result of a scene or an action that couldn't run. */
const notRun = (): Result => ({ error: ERROR_CODE_APP_MAP.ERROR_CODE_APP_DEFAULT_CODE })

async function sendLocalTask({ localDeviceTask }: SceneTask): Promise<Result> {
  const device = localDeviceTask?.device
  if (!device) return notRun()
  return OperatorUtils.handle(device, localDeviceTask.getSendParams().params)
}

/** Sends the actions for devices that only the phone reaches, one after the other, until one fails. */
async function sendLocalTasks(scene: SceneEntity): Promise<Result> {
  const tasks = scene.taskList.filter(({ type }) => type === 'localDevice')
  let since = Date.now() // the beginning of the step before
  if (tasks.length && !(await scene.checkTriggersAndTasksDeviceInfo())) return notRun()
  for (const task of tasks) {
    if (!isExpected(since)) return notRun()
    since = Date.now()
    const result = await sendLocalTask(task)
    if (result.error !== 0) return result
  }
  return { error: 0 }
}

/** Updates the list where this scene has switched automations on or off. */
function followSwitches({ taskList }: SceneEntity): void {
  for (const { type, actionTask } of taskList) {
    if (type === 'delay') return // what comes after the pause hasn't happened yet
    const target = actionTask && sceneWorld.findScene(actionTask.id)
    if (!target || actionTask.action === 'operate') continue
    target.validity = actionTask.action === 'enable'
    sceneWorld.showScene(target)
  }
}

/** Lets the cloud run the scene, and sends the actions for devices that only the phone reaches. Returns the first failure. */
export async function runScene(scene: SceneEntity): Promise<Result> {
  if (scene.condition?.type !== 'click') return notRun()
  let cloud: Result | undefined
  try {
    cloud = { error: (await sceneHttp.excuteScene(scene)).error }
    if (cloud.error === WsErrors.ERROR_OTHER_WORK.error) return cloud
    if (cloud.error === 0) followSwitches(scene)
    const local = await sendLocalTasks(scene)
    return cloud.error === 0 ? local : cloud
  } catch (error) {
    LogUtil.error('sendNormalOperations errLog: ', scene.id, ' ', nameFailure(error))
    if (cloud) return cloud.error === 0 ? notRun() : cloud
    // without an answer it may have run all the same: the code tells this apart from a refusal
    return { error: HttpErrorCodes._getErrorCode(error) }
  }
}
