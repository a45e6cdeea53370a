import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import type { TextKey } from '../../../core/texts/I18n'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { isExpected, pressLifetime } from '../../../core/util/isExpected'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { ensureScenes } from '../../../things/scenes/sceneService'
import { toast } from '../../../ui/toasts/ToastUtil'
import { explainFailure } from '../sceneTab/explainFailure'

const showText = (key: TextKey, name = ''): void => toast(key, { name })

/** Finds the tag's scene in the cloud, as another phone may have turned it off. Reads only tag scenes, which is quicker. */
async function findScene(nfcid: string): Promise<SceneEntity | undefined> {
  const records = await sceneHttp.requestTagSceneList()
  if (!records) throw new Error('no answer')
  return records
    .map((record) => SceneEntity.createFromServerData(record))
    .find((scene) => scene.condition?.type === 'nfc' && scene.nfcid === nfcid)
}

/** Loads the scenes that this one runs: their actions are checked, too, before it is sent. */
async function loadSteps({ taskList }: SceneEntity): Promise<void> {
  const runsOthers = taskList.some(({ actionTask }) => actionTask?.action === 'operate')
  if (runsOthers) await ensureScenes()
}

/** Runs the scene of an NFC tag that was held to the phone, and shows in a toast how it ended. */
export async function runTag(nfcid: string): Promise<void> {
  const heldAt = Date.now()
  const prepare = async () => {
    const scene = await findScene(nfcid)
    if (scene?.validity) await loadSteps(scene)
    return scene
  }
  try {
    const scene = await CommonUtils.timeoutCall(prepare, pressLifetime)
    if (!scene) return showText('SCENE_TAG_UNKNOWN')
    if (!scene.validity) return showText('SCENE_TAG_OFF', scene.name)
    if (!isExpected(heldAt)) throw new Error('the phone has slept')
    const failure = (error: unknown) => ({ error: HttpErrorCodes._getErrorCode(error) })
    const result = await sceneHttp.excuteScene(scene, 'nfc').catch(failure)
    if (result.error === 0) showText('SCENE_TAG_RAN', scene.name)
    else if (!(await explainFailure(scene, result))) showText('SCENE_TAG_DID_NOT_RUN', scene.name)
  } catch {
    showText(netWorkStore.network.isNetConnected ? 'encrypt_password_open_fail' : 'NETWORK_DISABLE')
  }
}
