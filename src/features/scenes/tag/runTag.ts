import { I18n, type TextKey } from '../../../core/texts/I18n'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { requestAllSceneList } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

const tell = (key: TextKey, name = ''): void => ToastUtil.showToast(I18n.t(key, { name }))
const findScene = (nfcid: string) =>
  SceneStore.sceneList.find((scene) => scene.condition?.type === 'nfc' && scene.nfcid === nfcid)

/** Runs the scene of a tag that was held to the phone, and says how that went. */
export async function runTag(nfcid: string): Promise<void> {
  try {
    // Another phone may have switched it off since the last load.
    await requestAllSceneList()
    const scene = findScene(nfcid)
    if (!scene) return tell('SCENE_TAG_UNKNOWN')
    if (!scene.validity) return tell('SCENE_TAG_OFF', scene.name)
    const { error } = await sceneHttp.excuteScene(scene.id!, 'nfc')
    tell(error ? 'SCENE_TAG_DID_NOT_RUN' : 'SCENE_TAG_RAN', scene.name)
  } catch {
    tell('encrypt_password_open_fail')
  }
}
