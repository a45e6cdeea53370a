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
import type { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SCENE_SUN_INFO_TYPE, type SceneSunInfo } from '../../../things/scenes/SceneSunInfo'
import type { SceneTask } from '../../../things/scenes/SceneTask'
import type { DateTimeInfo } from '../../../things/timers/DateTimeInfo'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { toast } from '../../../ui/toasts/ToastUtil'

/** Which picker screens close once their choice is taken: this one and all above it, or the one in front alone. */
interface Chosen {
  navigation: ScreenNavigation
  goBackKey?: string
}

/** Whether a notice can tell of it. */
const canBeTold: Record<SceneTriggerType, boolean> = { device: true, sun: true, timer: true, scene: false }

/**
 * A scene on the editor's desk: a copy of its own, to which the pickers bring what the user has chosen. Neither the list nor
 * the cloud hears of it before it is saved.
 */
export class SceneEditor {
  readonly scene: SceneEntity
  /** As it was opened: whatever differs from it the user has changed. */
  @observableRef accessor before: SceneEntity
  /** Who chooses the same once more has changed nothing. */
  @computed get _isUpdate(): boolean {
    return !isSame(this.before.toRecord(), this.scene.toRecord())
  }

  constructor(scene?: SceneEntity, sceneType: string = SceneType.Manual) {
    this.scene = new SceneEntity(scene)
    if (!scene && sceneType === SceneType.Auto) this.scene.condition!.type = null
    this.before = new SceneEntity(this.scene)
  }

  /** The cloud has it as it was sent; what has been changed since stays a change. */
  markSaved(sent: SceneEntity): void {
    runInAction(() => {
      const { id, name, normalIndex, handlerType, controller } = sent
      const isNew = !this.scene.id
      // the page after this one has found a name for it
      if (isNew) Object.assign(this.scene, { id, normalIndex, handlerType, controller, name: this.scene.name || name })
      this.before = new SceneEntity(sent)
    })
  }

  /** All changes go through here. */
  change(work: (scene: SceneEntity) => void): void {
    runInAction(() => {
      const hadHub = getMatterDeviceidsByScene(this.scene).length > 0
      work(this.scene)
      // a hub is chosen for devices that hubs alone reach: it goes with the last of them
      if (hadHub && !getMatterDeviceidsByScene(this.scene).length) this.scene.controller = null
    })
  }
  /** What only the phone reaches acts in tap scenes alone. */
  private changeCondition(work: (condition: SceneCondition) => void): void {
    this.change((scene) => {
      scene.condition ??= new SceneCondition()
      work(scene.condition)
      scene.removeLocalDeviceTask()
    })
  }

  _onSubmitClick(): void {
    this.change(({ condition }) => (condition!.type = 'click'))
  }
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
  /** On phones with a writing sheet of their own there is no page to close. */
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
  /** What the page of a plug-in has chosen; an empty choice is refused. */
  takeCustomChoice({ operations, isCondition, taskId, triggerId }: CustomChoice, device: Thing): void {
    if (!operations.some(({ disable }) => !disable)) throw new Error('nothing is chosen')
    if (isCondition)
      this.changeCondition((condition) => condition.setDeviceCustomSceneTrigger(triggerId ?? null, device, operations))
    else this.change((scene) => scene.setDeviceCustomSceneTask(taskId ?? null, device, operations))
  }
  /** False: the picker stays open. */
  _onSubmitDelayTime(seconds: number, taskId: string | null = null): boolean {
    if (!seconds) toast('SCENE_TASK_VERIFY_DELAY_TIME_IS_ZERO')
    else this.change((scene) => scene.setDelayTask(new SceneDelayTask({ seconds }), taskId))
    return seconds > 0
  }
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
  _onSubmitEffectiveTime(effectiveDateTime: SceneEffectiveDateTime): void {
    this.change(({ condition }) => {
      condition!.effectiveDateTimes = [effectiveDateTime, ...condition!.effectiveDateTimes.slice(1)]
    })
  }

  removeTrigger(triggerId: string): void {
    this.change(({ condition }) => condition!.removeTrigger(triggerId))
    this.ifNeedDeletePushNotify()
  }
  /** Without a tap or a tag to start it the scene waits for another beginning. */
  removeCondition(): void {
    this.change(({ condition }) => (condition!.type = null))
  }
  removeTask(taskId: string): void {
    this.change((scene) => scene.changeTaskList(scene.taskList.filter(({ id }) => id !== taskId)))
  }
  /** Every drop counts at once. */
  sortTasks(tasks: readonly SceneTask[]): void {
    this.change((scene) => scene.changeTaskList([...tasks]))
  }
  /** Notices tell what has happened at home: they go with the last trigger that can tell it. */
  private ifNeedDeletePushNotify(): void {
    if (this.mayNotify) return
    this.change((scene) => scene.changeTaskList(scene.taskList.filter(({ type }) => type !== 'pushNotify')))
  }
  /** What the scene's tags bear, if one has been written, here or earlier. */
  get tagId(): string | undefined {
    const isOfTag = [this.before, this.scene].some(({ condition }) => condition?.type === 'nfc')
    return isOfTag || this.scene.nfcid !== this.before.nfcid ? this.scene.nfcid : undefined
  }
  /** A remote that the scene is stored in starts it alone. */
  get isAlone(): boolean {
    return Boolean(
      this.scene.condition?.triggers.some(
        ({ deviceInfo }) => deviceInfo?.device && DeviceFunctionCreator.isSupportLocalRemoteScene(deviceInfo.device),
      ),
    )
  }
  get mayNotify(): boolean {
    return Boolean(this.scene.condition?.triggers.some(({ type }) => lookUp(canBeTold, type)))
  }
}
