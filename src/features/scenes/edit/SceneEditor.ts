import { computed, observableRef, runInAction } from 'mobx'
import { closeFrom } from '../../../core/navigation/navigation'
import { lookUp } from '../../../core/util/outside'
import type { ScreenNavigation } from '../../../core/module'
import { isSame } from '../../../things/changes/mergeEdits'
import { SceneActionTask, SceneDelayTask, SceneNotifyTask } from '../../../things/scenes/sceneActions'
import { SceneCondition } from '../../../things/scenes/SceneCondition'
import { SceneType, type SceneTriggerType } from '../../../things/scenes/sceneContract'
import {
  SceneDeviceGroupTask,
  type SceneDeviceTask,
  type SceneDeviceTriggerInfo,
} from '../../../things/scenes/sceneDevices'
import type { Thing } from '../../../things/model/Thing'
import { getMatterDeviceidsByScene } from './hubs'
import type { CustomChoice } from './pluginScenes'
import { createDefaultWindow, type SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SCENE_SUN_INFO_TYPE, type SceneSunInfo } from '../../../things/scenes/SceneSunInfo'
import type { SceneTask } from '../../../things/scenes/SceneTask'
import type { DateTimeInfo } from '../../../things/timers/DateTimeInfo'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { toast } from '../../../ui/toasts/ToastUtil'

/** The picker pages to close after a choice: the one with this key and all above it; without a key only the front one. */
interface Chosen {
  navigation: ScreenNavigation
  goBackKey?: string
}

/** Which kinds of triggers allow a notice as an action. */
const allowsNotice: Record<SceneTriggerType, boolean> = { device: true, sun: true, timer: true, scene: false }

/** The copy of a scene that the editor works on. The pickers put their choices into it; it is sent when the user saves. */
export class SceneEditor {
  readonly scene: SceneEntity
  /** The scene as it was opened, to find out what the user has changed. */
  @observableRef accessor before: SceneEntity
  /** Whether the scene was opened with content that isn't saved anywhere: a copy, or an idea. */
  private readonly isCopy: boolean
  /** Whether there are unsaved changes. */
  @computed get _isUpdate(): boolean {
    return (this.isCopy && !this.scene.id) || !isSame(this.before.toRecord(), this.scene.toRecord())
  }

  constructor(scene?: SceneEntity, sceneType: string = SceneType.Manual) {
    this.scene = new SceneEntity(scene)
    if (!scene && sceneType === SceneType.Auto) {
      // otherwise the first trigger adds the active time, and the scene counts as changed even after removing that trigger
      Object.assign(this.scene.condition!, { type: null, effectiveDateTimes: [createDefaultWindow()] })
    }
    this.before = new SceneEntity(this.scene)
    this.isCopy = Boolean(scene && !scene.id)
  }

  /** Called after saving: from now on only what was changed since counts as unsaved. */
  markSaved(sent: SceneEntity): void {
    runInAction(() => {
      const { id, name, normalIndex, handlerType, controller } = sent
      const isNew = !this.scene.id
      // a new scene gets its name on the page after this one
      if (isNew) Object.assign(this.scene, { id, normalIndex, handlerType, controller, name: this.scene.name || name })
      this.before = new SceneEntity(sent)
    })
  }

  /** Changes the scene. All changes go through here. */
  change(work: (scene: SceneEntity) => void): void {
    runInAction(() => {
      const hadHub = getMatterDeviceidsByScene(this.scene).length > 0
      work(this.scene)
      // the hub was chosen for Matter devices: it isn't needed without them
      if (hadHub && !getMatterDeviceidsByScene(this.scene).length) this.scene.controller = null
    })
  }
  /** Changes what starts the scene. Removes actions that only the phone can send: only tap scenes can have them. */
  private changeCondition(work: (condition: SceneCondition) => void): void {
    this.change((scene) => {
      scene.condition ??= new SceneCondition()
      work(scene.condition)
      scene.removeLocalDeviceTask()
    })
  }

  /** Lets a tap start the scene. */
  _onSubmitClick(): void {
    this.change(({ condition }) => (condition!.type = 'click'))
  }
  /** Replaces the trigger with this id, or adds one. The others do the same, with triggers or tasks. */
  _onSubmitTime(timeInfo: DateTimeInfo, navigation: ScreenNavigation, triggerId: string | null = null): void {
    this.changeCondition((condition) => condition.setTimerTrigger(timeInfo, triggerId))
    closeFrom(navigation)
  }
  _onSubmitSunInfo(sunInfo: SceneSunInfo, { navigation, goBackKey }: Chosen, triggerId: string | null = null): void {
    if (sunInfo.type === SCENE_SUN_INFO_TYPE.SCENE_SUN_INFO_NULL_TYPE) return toast('NOT_SELECT_SUNINFO_TYPE')
    this.changeCondition((condition) => condition.setSunTrigger(sunInfo, triggerId))
    closeFrom(navigation, goBackKey)
  }
  _onSubmitDeviceConditionInfo(
    info: Chosen & { sceneConditionDeviceInfo: SceneDeviceTriggerInfo; triggerId?: string },
  ): void {
    const { sceneConditionDeviceInfo, triggerId = null } = info
    this.changeCondition((condition) => condition.setDeviceTrigger(sceneConditionDeviceInfo, triggerId))
    closeFrom(info.navigation, info.goBackKey)
  }
  /** Lets a tag start the scene. iPhones write tags in a sheet of the system: then there is no page to close. */
  _onSubmitNfcConditionInfo({ navigation, objectId }: Partial<Chosen> & { objectId: string }): void {
    this.changeCondition((condition) => condition.setNfcCondition())
    this.change((scene) => Object.assign(scene, { sceneType: 'nfc', nfcid: objectId }))
    if (navigation) closeFrom(navigation)
  }

  _onSubmitDeviceTaskInfo(info: Chosen & { sceneDeviceTask: SceneDeviceTask; taskId?: string }): void {
    const { sceneDeviceTask: task, taskId = null } = info
    const { device, operations } = task
    this.change((scene) => {
      if (device?.protocol?.isLocalDevice()) scene.setLocalDeviceTask({ device, operations }, taskId)
      else if (task instanceof SceneDeviceGroupTask) scene.setDeviceGroupTask(task, taskId)
      else scene.setDeviceTask(task, taskId)
    })
    closeFrom(info.navigation, info.goBackKey)
  }
  /** Puts the choices of a plug-in's page into the scene. Throws if there are none. */
  takeCustomChoice({ operations, isCondition, taskId, triggerId }: CustomChoice, device: Thing): void {
    if (!operations.some(({ disable }) => !disable)) throw new Error('nothing is chosen')
    if (isCondition)
      this.changeCondition((condition) => condition.setDeviceCustomSceneTrigger(triggerId ?? null, device, operations))
    else this.change((scene) => scene.setDeviceCustomSceneTask(taskId ?? null, device, operations))
  }
  /** Adds or changes a pause. False if it has no length: the picker stays open. */
  _onSubmitDelayTime(seconds: number, taskId: string | null = null): boolean {
    if (!seconds) toast('SCENE_TASK_VERIFY_DELAY_TIME_IS_ZERO')
    else this.change((scene) => scene.setDelayTask(new SceneDelayTask({ seconds }), taskId))
    return seconds > 0
  }
  /** Adds or changes an action that runs or switches another scene. */
  _onSubmitActionTask({
    actionInfo,
    taskId = null,
    ...chosen
  }: Chosen & { actionInfo: SceneActionTask; taskId?: string | null }): void {
    this.change((scene) => scene.fillTask(taskId, (task) => task.setActionTask(actionInfo)))
    closeFrom(chosen.navigation, chosen.goBackKey)
  }
  _onSubmitNotice(text: string, taskId: string | null = null): void {
    const notice = new SceneNotifyTask({ customPushInfo: { text } })
    this.change((scene) => scene.fillTask(taskId, (task) => task.setNotifyTask(notice)))
  }
  /** Sets the active time: the scene starts only within it. */
  _onSubmitEffectiveTime(effectiveDateTime: SceneEffectiveDateTime): void {
    this.change(({ condition }) => {
      condition!.effectiveDateTimes = [effectiveDateTime, ...condition!.effectiveDateTimes.slice(1)]
    })
  }

  removeTrigger(triggerId: string): void {
    this.change(({ condition }) => condition!.removeTrigger(triggerId))
    this.ifNeedDeletePushNotify()
  }
  /** Removes the tap or the tag: the user chooses something else to start the scene. */
  removeCondition(): void {
    this.change(({ condition }) => (condition!.type = null))
  }
  removeTask(taskId: string): void {
    this.change((scene) => scene.changeTaskList(scene.taskList.filter(({ id }) => id !== taskId)))
  }
  sortTasks(tasks: readonly SceneTask[]): void {
    this.change((scene) => scene.changeTaskList([...tasks]))
  }
  /** Removes notices after the last trigger that allows them. */
  private ifNeedDeletePushNotify(): void {
    if (this.mayNotify) return
    this.change((scene) => scene.changeTaskList(scene.taskList.filter(({ type }) => type !== 'pushNotify')))
  }
  /** The id on the scene's tags, if one has been written, here or earlier. */
  get tagId(): string | undefined {
    const isOfTag = [this.before, this.scene].some(({ condition }) => condition?.type === 'nfc')
    return isOfTag || this.scene.nfcid !== this.before.nfcid ? this.scene.nfcid : undefined
  }
  /** Whether the scene is started by a remote that stores it. This has to be its only trigger. */
  get isAlone(): boolean {
    return Boolean(
      this.scene.condition?.triggers.some(
        ({ deviceInfo }) => deviceInfo?.device && DeviceFunctionCreator.isSupportLocalRemoteScene(deviceInfo.device),
      ),
    )
  }
  /** Whether the scene can have a notice as an action. */
  get mayNotify(): boolean {
    return Boolean(this.scene.condition?.triggers.some(({ type }) => lookUp(allowsNotice, type)))
  }
}
