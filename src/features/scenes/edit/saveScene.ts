import { CUSTOM_GA_PARAMS } from '../../../connectivity/statistics/events'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../../core/log/LogUtil'
import { I18n } from '../../../core/texts/I18n'
import { awaitChange } from '../../../things/changes/awaitChange'
import { makeOnce } from '../../../things/changes/makeOnce'
import { type Entry, isSame } from '../../../things/changes/mergeEdits'
import { applyEdits } from '../../../things/scenes/applyEdits'
import { sceneCompanions } from '../../../things/scenes/sceneCompanions'
import { SceneType, VERIFY_CODE } from '../../../things/scenes/sceneContract'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { sceneGone, SceneStore } from '../../../things/scenes/SceneStore'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { trackSceneSave } from '../shared/trackSceneSave'
import { describeRefusal } from './refusals'

const longestName = 50

const refuse = (text: string): false => {
  ToastUtil.showToast(text)
  return false
}

/** Whether the scene can begin and does something; else the user knows what is missing. */
export function checkParts(scene: SceneEntity): boolean {
  const noCondition = { error: VERIFY_CODE.CONDITION_HAVE_NO_TRIGGER }
  const refused = [scene.condition?.verify() ?? noCondition, scene.verifyTask()].find(
    ({ error }) => error !== VERIFY_CODE.SUCCESS,
  )
  if (refused) return refuse(describeRefusal(refused))
  return scene.taskList.length > 0 || refuse(I18n.t('SCENE_VERIFY_NO_TASK'))
}
/** Whether the scene may be sent under its name. */
function checkName(scene: SceneEntity): boolean {
  if (scene.name.length > longestName) {
    DialogUtil.createWarnDialog({ title: I18n.t('NAME_TOO_LONG') })
    return false
  }
  return scene.verifyName() || refuse(I18n.t('please_enter_scene_name'))
}

/** What the cloud decides of a new scene. When its answer is lost the scene is looked for: a second one would act, too. */
const makeScene = (scene: SceneEntity) =>
  makeOnce<Params & Entry>(scene, {
    known: SceneStore.sceneList.map(({ id }) => ({ id: id! })),
    read: async () => (await sceneHttp.readAllSceneList()) as (Params & Entry)[],
    isIt(record) {
      const wish = scene.createAddParams()
      return ['name', 'familyid', 'sceneType', 'operations'].every((field) => isSame(record[field], wish[field]))
    },
    async make() {
      const added = await sceneHttp.addScene(scene)
      if (!added) throw {} // it may have come into being all the same
      return added
    },
  })

/** New scenes as they were sent: who didn't wait for the end may press again, and has it by then. */
const adding = new WeakMap<SceneEntity, { sent: SceneEntity; isDone: Promise<boolean> }>()

/** Adds a new scene, which then stands first in the list; false when it stays with the user. */
export async function _addScene(scene: SceneEntity): Promise<boolean> {
  if (!checkName(scene)) return false
  const earlier = adding.get(scene)
  const work = async () => {
    if (!earlier || !(await earlier.isDone) || !scene.id) return add(scene)
    const { error } = await SceneStore.change(scene.id, (fresh) => applyEdits(fresh, earlier.sent, scene))
    if (error) HttpErrorCodes.interceptorWithV2(error)
    return !error
  }
  const isDone = work()
  adding.set(scene, { sent: new SceneEntity(scene), isDone })
  return awaitChange(isDone)
}
async function add(scene: SceneEntity): Promise<boolean> {
  trackSceneSave(scene, 'add')
  try {
    const { id, handlerType = null, controller = null } = await makeScene(scene)
    Object.assign(scene, { id, handlerType, controller, normalIndex: SceneStore.getMinIndex() - 1 })
  } catch (error) {
    LogUtil.error('SceneAddOrUpdateScreen ', 'add ', (error as { error?: number })?.error)
    if (!(error as { error?: number })?.error) return refuse(I18n.t('OPERATE_FAIL'))
    HttpErrorCodes.interceptorWithV2(error)
    return false
  }
  SceneStore.add(scene)
  sceneCompanions.updateScene(scene)
  return true
}

/**
 * Sends what differs from `before`, on top of what others have changed meanwhile. True when the page has waited for it;
 * `onSaved` hears of it in any case.
 */
export async function _updateScene(scene: SceneEntity, before: SceneEntity, onSaved?: () => void): Promise<boolean> {
  if (!checkName(scene)) return false
  if (scene.isHasNotSupportDeivce()) return refuse(I18n.t('SCENE_HAS_NO_SUPPORT_DEVICE'))
  trackSceneSave(scene, 'edit')
  const changing = SceneStore.change(scene.id!, (fresh) => applyEdits(fresh, before, scene))
  const isAwaited = await LoadingUtil.during(changing)
  const result = await changing
  if (result.failed === 'signedOut') return false
  if (result.error === sceneGone) return (await offerNewScene(scene)) && isAwaited
  if (result.error) {
    LogUtil.error('SceneAddOrUpdateScreen ', 'update ', scene.id, ' ', result.error)
    HttpErrorCodes.interceptorWithV2(result.error)
    return false
  }
  ToastUtil.showToast(I18n.t(isAwaited ? 'SUCCED' : 'CHANGE_ARRIVED'))
  sceneCompanions.updateScene(result.record!)
  onSaved?.()
  return isAwaited
}

/** Somebody has deleted the scene while it was edited: the work on it isn't lost. */
async function offerNewScene(scene: SceneEntity): Promise<boolean> {
  const isWanted = await DialogUtil.askWarnDialog({
    title: I18n.t('SCENE_GONE'),
    desc: I18n.t('SCENE_SAVE_AS_NEW_ASK'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('SCENE_SAVE_AS_NEW'),
  })
  if (!isWanted) return false
  scene.id = null
  const isDone = await _addScene(scene)
  if (isDone) ToastUtil.showToast(I18n.t('SUCCED'))
  return isDone
}

export async function _deleteScene(scene: SceneEntity, sceneType?: string): Promise<boolean> {
  const SceneTypeText = sceneType === SceneType.Manual ? '手动场景' : '自动场景'
  const count = (ControlInfo: string) =>
    GA_eventTrackClick(CUSTOM_GA_PARAMS.SceneDeleteClick, { ControlInfo, SceneType: SceneTypeText })
  const remove = async () => {
    try {
      await sceneHttp.deleteScene(scene)
    } catch (error) {
      const { error: code } = error as { error?: number }
      LogUtil.error('SceneAddOrUpdateScreen ', 'delete ', scene.id, ' ', code)
      if (code !== sceneGone) {
        count('fail')
        HttpErrorCodes.interceptorWithV1(error)
        return false
      }
    }
    SceneStore.delete(scene)
    count('success')
    sceneCompanions.deleteScene(scene)
    return true
  }
  return awaitChange(remove())
}
