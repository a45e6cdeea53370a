import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import { ERROR_CODE_APP_MAP } from '../../../core/errors/codes'
import type { Result } from '../../../core/result'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { isUnanswered } from '../../../things/changes/makeOnce'
import { tellFailure, tellNotResponding } from '../../../things/command/tellFailure'
import { asksToSignIn } from '../../../things/model/asksToSignIn'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { getMisfits, offerToAdapt } from '../../../things/scenes/adaptScenes'
import { findMisused } from '../../../things/scenes/findMisused'
import { listDevices } from '../../../things/scenes/sceneDevices'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { requestAllSceneList } from '../../../things/scenes/sceneService'
import { sceneGone, SceneStore } from '../../../things/scenes/SceneStore'
import { ToastUtil, toast } from '../../../ui/toasts/ToastUtil'

/** Finds out why a scene has failed, as far as the scene, the network and the list of scenes tell. */
async function findReason(scene: SceneEntity, result: Result): Promise<TextKey | undefined> {
  if (scene.isEmpty) return 'SCENE_VERIFY_NO_TASK'
  if (result.error === ERROR_CODE_APP_MAP.ERROR_CODE_APP_NEED_OPEN_BLE) return 'EXCUTE_SCENE_FAIL_WITH_REMOTE'
  if (!netWorkStore.network.isNetConnected) return 'NETWORK_DISABLE'
  if (isUnanswered(result)) return 'SCENE_MAY_HAVE_RUN'
  // this code stands for the scene, or for something that it acts on
  if (result.error === sceneGone || !SceneStore.isFinishRequest) await requestAllSceneList().catch(() => undefined)
  if (!SceneStore.isFinishRequest) return undefined
  if (!SceneStore.getSceneWithID(scene.id!)) return 'SCENE_GONE'
  const isStepGone = scene.taskList.some(({ actionTask }) => actionTask && !SceneStore.getSceneWithID(actionTask.id))
  return isStepGone ? 'SCENE_STEP_GONE' : undefined
}

/** A device in the scene that was deleted or is no longer shared: its name, if known, else empty; undefined if none. */
async function findLost({ taskList }: SceneEntity): Promise<string | undefined> {
  const records = taskList.flatMap(({ deviceRecord }) => (deviceRecord?.getId() ? deviceRecord : []))
  const asked = { thingList: records.map((one) => ({ id: one.getId() })) }
  const answer = await ThingHttp.getSingleThing(asked).catch(() => undefined)
  const known = answer?.thingList.map(({ itemData }) => itemData.deviceid ?? itemData['id'])
  const lost = known && records.find((one) => !known.includes(one.getId()))
  return lost && (lost.device?.name ?? '')
}

/** Tells the user why a scene has failed; false if the phone doesn't know. */
export async function explainFailure(scene: SceneEntity, result: Result): Promise<boolean> {
  if (asksToSignIn(result)) return true
  const misused = result.error === WsErrors.ERROR_OTHER_WORK.error && findMisused(scene)
  if (misused) {
    if (scene.isBelongToCurrenUser && getMisfits().length) void offerToAdapt()
    else toast('SCENE_MISFIT', { name: misused.name })
    return true
  }
  const reason = await findReason(scene, result)
  if (reason) {
    toast(reason)
    return true
  }
  const lost = result.error === sceneGone ? await findLost(scene) : undefined
  if (lost !== undefined) {
    ToastUtil.showToast(lost ? I18n.t('COMMAND_GONE', { name: lost }) : I18n.t('SCENE_DEVICE_GONE'))
    return true
  }
  await scene.checkTriggersAndTasksDeviceInfo(false) // a tag may have opened the app just now
  const devices = new Set(listDevices(scene.taskList.map(({ deviceRecord }) => deviceRecord)))
  const offline = [...devices].filter((device) => !DeviceHelper.isOnline(device))
  if (offline.length > 1) tellNotResponding(offline)
  else if (offline[0]) tellFailure(offline[0], result)
  return offline.length > 0
}

/** Shows in a toast how a run has ended. `unexplained`: the text for a failure without a known reason. */
export async function showRunResult(
  scene: SceneEntity,
  result: Result,
  unexplained: TextKey = 'encrypt_password_open_fail',
): Promise<void> {
  if (result.error === 0) toast('SCENE_RAN')
  else if (!(await explainFailure(scene, result))) toast(unexplained)
}
