import { CUSTOM_GA_PARAMS } from '../../../connectivity/statistics/events'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { VERIFY_CODE } from '../../../things/scenes/sceneContract'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneGone, SceneStore } from '../../../things/scenes/SceneStore'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

/** Switches an automation on or off; true once the cloud has taken it, nothing when it wasn't asked. */
export async function switchScene(validity: boolean, scene: SceneEntity): Promise<boolean | undefined> {
  const { error } = scene.condition!.verify()
  if (error !== VERIFY_CODE.SUCCESS) {
    LogUtil.info('SceneHomeScreen ', 'condition ', scene.id, ' ', error)
    if (error === VERIFY_CODE.SCENE_TRIGGER_CANNOT_BE_MEIDE) ToastUtil.showToast(I18n.t('SCENE_TRIGGER_CANNOT_MEIDE'))
    return undefined
  }
  const result = await SceneStore.change(scene.id!, (fresh) => (fresh.validity = validity))
  if (result.failed === 'signedOut') return false
  if (result.error) {
    LogUtil.error('SceneHomeScreen ', 'switch ', scene.id, ' ', result.error)
    const reason = netWorkStore.network.isNetConnected ? 'OPERATE_FAIL' : 'NETWORK_DISABLE'
    ToastUtil.showToast(I18n.t(result.error === sceneGone ? 'SCENE_GONE' : reason))
    return false
  }
  GA_eventTrackClick(CUSTOM_GA_PARAMS.ToggleAutoSceneClick, { EnableInfo: validity ? 'enable' : 'disable' })
  return true
}
