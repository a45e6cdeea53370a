import { runInAction } from 'mobx'
import { CUSTOM_GA_PARAMS } from '../../../connectivity/statistics/events'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import { I18n } from '../../../core/texts/I18n'
import { VERIFY_CODE } from '../../../things/scenes/sceneContract'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

async function send(copy: SceneEntity, validity: boolean): Promise<boolean> {
  try {
    const { handlerType = null } = await sceneHttp.updateScene(copy)
    copy.handlerType = handlerType
  } catch (error) {
    LogUtil.error('SceneHomeScreen ', 'switch ', copy.id, ' ', (error as { error?: number })?.error)
    ToastUtil.showToast(I18n.t('OPERATE_FAIL'))
    return false
  }
  SceneStore.update(copy)
  GA_eventTrackClick(CUSTOM_GA_PARAMS.ToggleAutoSceneClick, { EnableInfo: validity ? 'enable' : 'disable' })
  return true
}

/** Switches an automation on or off; true once the cloud has taken it, nothing when it wasn't asked. */
export async function switchScene(validity: boolean, scene: SceneEntity): Promise<boolean | undefined> {
  const copy = new SceneEntity(scene)
  copy.validity = validity
  const { error } = copy.condition!.verify()
  if (error !== VERIFY_CODE.SUCCESS) {
    LogUtil.info('SceneHomeScreen ', 'condition ', scene.id, ' ', error)
    if (error === VERIFY_CODE.SCENE_TRIGGER_CANNOT_BE_MEIDE) ToastUtil.showToast(I18n.t('SCENE_TRIGGER_CANNOT_MEIDE'))
    return undefined
  }
  void LoadingUtil.loading()
  try {
    const done = await send(copy, validity)
    if (done) runInAction(() => (scene.validity = validity))
    return done
  } finally {
    LoadingUtil.hiddenLoading()
  }
}
