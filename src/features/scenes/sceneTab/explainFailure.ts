import type { Result } from '../../../core/result'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { tellFailure } from '../../../things/command/tellFailure'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { requestAllSceneList } from '../../../things/scenes/sceneService'
import { sceneGone, SceneStore } from '../../../things/scenes/SceneStore'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

const tell = (key: TextKey): void => ToastUtil.showToast(I18n.t(key))

/** Why a scene has failed, as far as the phone can tell; its card shows in any case that it has. */
export async function explainFailure(scene: SceneEntity, result: Result): Promise<void> {
  if (!netWorkStore.network.isNetConnected) return tell('NETWORK_DISABLE')
  // The same code may mean the scene, or something that it acts on.
  if (result.error === sceneGone) await requestAllSceneList().catch(() => undefined)
  if (!SceneStore.getSceneWithID(scene.id!)) return tell('SCENE_GONE')
  if (scene.taskList.some(({ actionTask }) => actionTask && !SceneStore.getSceneWithID(actionTask.id)))
    return tell('SCENE_STEP_GONE')
  const devices = scene.taskList.flatMap(({ deviceRecord }) => deviceRecord?.device ?? [])
  const offline = devices.find((device) => !device.groupThing && !DeviceHelper.isOnline(device))
  if (offline) tellFailure(offline, result)
}
