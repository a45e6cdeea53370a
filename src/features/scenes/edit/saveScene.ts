import { CUSTOM_GA_PARAMS } from '../../../connectivity/statistics/events'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { awaitChange } from '../../../things/changes/awaitChange'
import { makeOnce } from '../../../things/changes/makeOnce'
import { type Entry, isSame } from '../../../things/changes/mergeEdits'
import { isNameTooLong } from '../../../things/model/names'
import { applyEdits } from '../../../things/scenes/applyEdits'
import { findObstacleOf } from '../../../things/scenes/findObstacle'
import { sceneCompanions } from '../../../things/scenes/sceneCompanions'
import type { SceneConditionTrigger } from '../../../things/scenes/SceneConditionTrigger'
import { SceneType, VERIFY_CODE, type Verified } from '../../../things/scenes/sceneContract'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { isTap, sceneGone, SceneStore } from '../../../things/scenes/SceneStore'
import type { SceneTask } from '../../../things/scenes/SceneTask'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil, toast } from '../../../ui/toasts/ToastUtil'
import { bringIntoView } from '../sceneTab/shownScenes'
import { trackSceneSave } from '../shared/trackSceneSave'
import { describeRefusal } from './refusals'

/** Shows the text in a toast. Returns false. */
const refuse = (text: string): false => {
  ToastUtil.showToast(text)
  return false
}

const isVerified = ({ error }: Verified): boolean => error === VERIFY_CODE.SUCCESS

/**
 * Whether the scene can ever start; if not, a toast says why. A time that the user has just chosen may be over by now: it
 * moves to the next day. `before` tells which ones are new.
 */
function checkStart({ condition, validity }: SceneEntity, before?: SceneEntity): boolean {
  const findEarlier = ({ id }: SceneConditionTrigger) => before?.condition?.triggers.find((one) => one.id === id)
  const isChosen = (trigger: SceneConditionTrigger) =>
    !isSame(findEarlier(trigger)?.getServerData(), trigger.getServerData())
  if (validity) condition?.moveOnTimes(isChosen)
  const whole = condition?.verify() ?? { error: VERIFY_CODE.CONDITION_HAVE_NO_TRIGGER }
  // triggers that could never fire before the edit either are no reason to refuse now
  const wasIdle = (earlier?: SceneConditionTrigger) => earlier && findObstacleOf(earlier, before!.condition!)
  const isNew = (trigger: SceneConditionTrigger) => !wasIdle(findEarlier(trigger))
  const idle = condition?.triggers.filter(isNew).map((trigger) => findObstacleOf(trigger, condition))
  const result = isVerified(whole) ? { error: idle?.find(Boolean) ?? VERIFY_CODE.SUCCESS } : whole
  // a scene that is turned off may have a time that is over
  const isResting = !validity && result.error === VERIFY_CODE.TIME_IS_OVER
  return isVerified(result) || isResting || refuse(describeRefusal(result))
}
/** Whether the scene can start and does something; if not, a toast says what is missing. */
export function checkParts(scene: SceneEntity, before?: SceneEntity): boolean {
  if (!checkStart(scene, before)) return false
  const tasks = scene.verifyTask()
  if (!isVerified(tasks)) return refuse(describeRefusal(tasks))
  return scene.taskList.length > 0 || refuse(I18n.t('SCENE_VERIFY_NO_TASK'))
}
/** Whether the scene's name can be saved; if not, a message says why. */
function checkName(scene: SceneEntity): boolean {
  return !isNameTooLong(scene.name) && (scene.verifyName() || refuse(I18n.t('please_enter_scene_name')))
}

/** A new scene that is being added. If its request gets no answer, the cloud may have it all the same. */
interface Adding {
  /** What was sent with each press on "Save". */
  sent: SceneEntity[]
  /** The scene as the cloud has it, with its id. */
  added?: SceneEntity
  /** The last try. */
  isOver: Promise<unknown>
}
/** New scenes that are being added, by the editor's scene: it stays the same if the user goes back from the name page. */
const adding = new WeakMap<SceneEntity, Adding>()

/** Whether the cloud's record is the one of this scene, whose id isn't known yet. */
const isRecordOf =
  (record: Params) =>
  (scene: SceneEntity): boolean => {
    const draft = scene.createAddParams()
    return ['name', 'familyid', 'sceneType', 'operations'].every((field) => isSame(record[field], draft[field]))
  }
/**
 * Adds the scene. If an earlier try got no answer, the list is searched for it first, so that pressing "Save" again doesn't
 * add a second one.
 */
const makeScene = (draft: SceneEntity, sent: readonly SceneEntity[]) =>
  makeOnce<Params & Entry>(draft, {
    known: SceneStore.sceneList.map(({ id }) => ({ id: id! })),
    read: async () => (await sceneHttp.readAllSceneList()) as (Params & Entry)[],
    isIt: (record) => sent.some(isRecordOf(record)),
    async make() {
      const added = await sceneHttp.addScene(sent.at(-1)!)
      if (!added) throw {} // no id: counts as no answer
      return added
    },
  })

const tellFailure = (error: unknown): void => {
  const { error: code } = (error ?? {}) as { error?: number }
  LogUtil.error('SceneAddOrUpdateScreen ', 'add ', code)
  if (code) HttpErrorCodes.interceptorWithV2(error)
  else refuse(I18n.t('OPERATE_FAIL'))
}

/** The fields that the cloud decides for a new scene. */
const pickAnswer = ({ id, handlerType, controller, normalIndex }: SceneEntity) => ({
  id,
  handlerType,
  controller,
  normalIndex,
})

/** Adds the scene, or changes it if an earlier press has added it already. `userId`: who has pressed "Save". */
async function add(scene: SceneEntity, draft: SceneEntity, own: Adding, userId: string): Promise<SceneEntity> {
  const sent = new SceneEntity(scene)
  if (!own.added) {
    trackSceneSave(scene, 'add')
    own.sent.push(sent)
    const record = await makeScene(draft, own.sent)
    if (userId !== currentUserStore.userId) throw {} // the next user's list mustn't get it
    const { id, handlerType = null, controller = null } = record
    const found = own.sent.findLast(isRecordOf(record)) ?? sent
    own.added = Object.assign(found, { id, handlerType, controller, normalIndex: SceneStore.getMinIndex() - 1 })
    SceneStore.add(new SceneEntity(found))
    bringIntoView(found)
    sceneCompanions.updateScene(found)
  }
  const { added } = own
  if (added !== sent && !isSame(added.createAddParams(), sent.createAddParams())) {
    const { error } = await SceneStore.change(added.id!, (fresh) => applyEdits(fresh, added, sent), { opened: added })
    if (error === sceneGone) adding.delete(draft)
    if (error) throw { error }
    own.added = Object.assign(sent, pickAnswer(added))
  }
  return own.added
}

/**
 * Adds a new scene, which then comes first in the list. False if that failed or the user didn't wait. `draft`: the same object
 * for each try. `onSaved` is called even if the user didn't wait.
 */
export async function _addScene(
  scene: SceneEntity,
  draft = scene,
  onSaved?: (added: SceneEntity) => void,
): Promise<boolean> {
  if (!checkName(scene) || !checkStart(scene)) return false
  const { userId } = currentUserStore
  const own: Adding = adding.get(draft) ?? { sent: [], isOver: Promise.resolve() }
  adding.set(draft, own)
  const isDone = own.isOver.then(async () => {
    try {
      const added = await add(scene, draft, own, userId)
      Object.assign(scene, pickAnswer(added))
      onSaved?.(added)
      return true
    } catch (error) {
      if (userId === currentUserStore.userId) tellFailure(error)
      return false
    }
  })
  own.isOver = isDone
  return awaitChange(isDone)
}

/**
 * Saves what the user has changed since `before`, and keeps what other phones have changed meanwhile. False if that failed or
 * the user didn't wait. `onSaved` is called even if the user didn't wait.
 */
export async function _updateScene(
  scene: SceneEntity,
  before: SceneEntity,
  onSaved?: (sent: SceneEntity) => void,
): Promise<boolean> {
  if (!checkName(scene)) return false
  if (scene.isHasNotSupportDeivce()) return refuse(I18n.t('SCENE_HAS_NO_SUPPORT_DEVICE'))
  trackSceneSave(scene, 'edit')
  const sent = new SceneEntity(scene)
  const changing = SceneStore.change(scene.id!, (fresh) => applyEdits(fresh, before, sent), { opened: before })
  const isAwaited = await LoadingUtil.during(changing)
  const result = await changing
  if (result.failed === 'signedOut') return false
  if (result.error === sceneGone) return (await offerNewScene(scene, onSaved)) && isAwaited
  if (result.error) {
    LogUtil.error('SceneAddOrUpdateScreen ', 'update ', scene.id, ' ', result.error)
    HttpErrorCodes.interceptorWithV2(result.error)
    return false
  }
  toast(isAwaited ? 'SUCCED' : 'CHANGE_ARRIVED')
  if (isTap(before) !== isTap(sent)) bringIntoView(sent) // it is in the other list now
  sceneCompanions.updateScene(result.record!)
  onSaved?.(sent)
  return isAwaited
}

/** The scene was deleted on another phone while it was edited here: offers to save it as a new one. */
async function offerNewScene(scene: SceneEntity, onSaved?: (sent: SceneEntity) => void): Promise<boolean> {
  const isWanted = await DialogUtil.askWarnDialog({
    title: I18n.t('SCENE_GONE'),
    desc: I18n.t('SCENE_SAVE_AS_NEW_ASK'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('SCENE_SAVE_AS_NEW'),
  })
  if (!isWanted) return false
  scene.id = null
  adding.delete(scene) // the scene that was added here earlier is gone, too
  const isDone = await _addScene(scene, scene, onSaved)
  if (isDone) toast('SUCCED')
  return isDone
}

/** Deletes the scene, and the actions that use it in other scenes. False if that failed or the user didn't wait. */
export async function _deleteScene(scene: SceneEntity, sceneType?: string): Promise<boolean> {
  const SceneTypeText = sceneType === SceneType.Manual ? '手动场景' : '自动场景'
  const trackDeletion = (ControlInfo: string) =>
    GA_eventTrackClick(CUSTOM_GA_PARAMS.SceneDeleteClick, { ControlInfo, SceneType: SceneTypeText })
  const { userId } = currentUserStore
  const deleteEverywhere = async () => {
    try {
      await sceneHttp.deleteScene(scene)
    } catch (error) {
      const { error: code } = error as { error?: number }
      LogUtil.error('SceneAddOrUpdateScreen ', 'delete ', scene.id, ' ', code)
      if (code !== sceneGone) {
        trackDeletion('fail')
        if (userId === currentUserStore.userId) HttpErrorCodes.interceptorWithV1(error)
        return false
      }
    }
    if (userId !== currentUserStore.userId) return false
    // the cloud leaves the action in other scenes, which would fail at it from now on
    const isStep = ({ actionTask }: SceneTask) => actionTask?.id === scene.id
    const others = SceneStore.findUsersOf(scene).filter(({ taskList }) => taskList.some(isStep))
    SceneStore.delete(scene)
    void SceneStore.removeTasks(others, isStep)
    trackDeletion('success')
    sceneCompanions.deleteScene(scene)
    return true
  }
  return awaitChange(deleteEverywhere())
}
