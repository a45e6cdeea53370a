import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { closeFrom } from '../../../core/navigation/navigation'
import { settingStore } from '../../../core/session/SettingStore'
import { I18n } from '../../../core/texts/I18n'
import { lookUp } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'
import { openSetTime } from '../../../things/scenes/pickers/openSetTime'
import type { SceneActionTask } from '../../../things/scenes/sceneActions'
import type { SceneConditionTrigger } from '../../../things/scenes/SceneConditionTrigger'
import { SCENE_ICONS } from '../../../things/scenes/sceneIcons'
import type { SceneTriggerType } from '../../../things/scenes/sceneContract'
import type { SceneSunInfo } from '../../../things/scenes/SceneSunInfo'
import type { SceneTask } from '../../../things/scenes/SceneTask'
import type { DateTimeInfo } from '../../../things/timers/DateTimeInfo'
import { getSpanParams } from '../../../things/timers/spans'
import type { TypeOption } from '../../../ui/screens/screens'
import { HomeDevices } from '../../../things/scenes/HomeDevices'
import type { ChosenDevice } from '../routes'
import { openTagWriter } from '../tag/openTagWriter'
import { mayShowNotices } from './notices'
import { type CustomChoice, hasOwnScenePage, openScenePlugin, SceneResultErrorMap } from './pluginScenes'
import type { SceneEditor } from './SceneEditor'

/** In seconds: the pause that is proposed for a new action. */
const defaultDelay = 60
const readSeconds = (text: string): number => text.split(':').reduce((seconds, part) => 60 * seconds + Number(part), 0)

/** Opens the pickers for the page that edits a scene, and puts the user's choices into the scene. */
export class SceneSteps {
  private readonly allHomeDeviceData = new HomeDevices()

  constructor(
    private readonly editor: SceneEditor,
    private readonly navigation: ScreenNavigation,
    private readonly supportLocalDevice = true,
  ) {}

  /** Whether a tap starts the scene. */
  private get isNormal(): boolean {
    return this.editor.scene.condition?.type === 'click'
  }

  // What starts the scene

  /** The kinds of triggers that can be added now. */
  getConditionOptions(): TypeOption[] {
    const { editor } = this
    const hasTriggers = Boolean(editor.scene.condition?.triggers.length)
    const tap: TypeOption = {
      icon: SCENE_ICONS.SCENE_CLICK_CONDITION,
      title: I18n.t('scene_click_execute'),
      desc: I18n.t('SCENE_TAP_DESC'),
      onPress: () => editor._onSubmitClick(),
    }
    const tag: TypeOption = {
      icon: SCENE_ICONS.NFC_TASK_ICON,
      title: I18n.t('HOLD_PHONE_CLOSE_NFC_TAG'),
      desc: I18n.t('SCENE_TAG_DESC'),
      onPress: () => this.writeTag(),
    }
    return [
      ...(hasTriggers ? [] : [tap]),
      {
        icon: SCENE_ICONS.DEVICE,
        title: I18n.t('SCENE_BY_DEVICE'),
        desc: I18n.t('SCENE_BY_DEVICE_DESC'),
        onPress: () => this.openDevices(true),
      },
      {
        icon: SCENE_ICONS.SCENE_TIMER_CONDITION,
        title: I18n.t('TIME_OF_DAY'),
        desc: I18n.t('SCENE_BY_TIME_DESC'),
        onPress: () => this.openTime(),
      },
      {
        icon: SCENE_ICONS.SCENE_SUN_CONDITION,
        title: I18n.t('sunup_sunset_conditions'),
        desc: I18n.t('SCENE_BY_SUN_DESC'),
        onPress: () => this.openSun(),
      },
      ...(hasTriggers || !settingStore.nfcStatus ? [] : [tag]),
    ]
  }
  /** Opens a trigger's picker; undefined if the app can't change this trigger. */
  getPicker(trigger: SceneConditionTrigger): (() => void) | undefined {
    const { type, deviceInfo } = trigger
    const canChange = !deviceInfo?.isNotSupportedDevice && deviceInfo?.device?.sceneTemplate?.conditionOperations
    const openDevice = () => {
      const device = deviceInfo?.device
      if (device) this.openDevice(device, { trigger })
    }
    const pickers: Record<SceneTriggerType, (() => void) | undefined> = {
      timer: () => this.openTime(trigger),
      sun: () => this.openSun(trigger),
      device: canChange ? openDevice : undefined,
      scene: undefined,
    }
    return lookUp(pickers, type)
  }
  private openTime(trigger?: SceneConditionTrigger): void {
    this.navigation.navigate('TimePickerSceneConditionScreen', {
      title: I18n.t('TIME_OF_DAY'),
      defaultTimeObj: trigger?.timeInfo ?? undefined,
      onSubmitTime: (time: DateTimeInfo, picker: ScreenNavigation) =>
        this.editor._onSubmitTime(time, picker, trigger?.id),
    })
  }
  private openSun(trigger?: SceneConditionTrigger): void {
    this.navigation.navigate('SceneSunInfoScreen', {
      defauleSunInfo: trigger?.sunInfo,
      onSubmitSunInfo: (sun: SceneSunInfo, picker: ScreenNavigation) =>
        this.editor._onSubmitSunInfo(sun, { navigation: picker }, trigger?.id),
    })
  }
  private writeTag(): void {
    const { scene, tagId } = this.editor
    const onWritten = (objectId: string, navigation?: ScreenNavigation) =>
      this.editor._onSubmitNfcConditionInfo({ navigation, objectId })
    void openTagWriter(this.navigation, scene, onWritten, tagId)
  }

  // Actions

  /** The kinds of actions that can be added now. */
  getTaskOptions(): TypeOption[] {
    const notice: TypeOption = {
      icon: SCENE_ICONS.NOTIFY_TASK_ICON,
      title: I18n.t('SCENE_ACTION_APP_NOTIFY_TITLE'),
      desc: I18n.t('SCENE_NOTICE_DESC'),
      onPress: () => this.openNotice(),
    }
    return [
      {
        icon: SCENE_ICONS.DEVICE,
        title: I18n.t('SCENE_TURN_DEVICE'),
        desc: I18n.t('SCENE_TURN_DEVICE_DESC'),
        onPress: () => this.openDevices(false),
      },
      {
        icon: SCENE_ICONS.SCENE_TASK_ICON,
        title: I18n.t('SCENE_RUN_SCENE'),
        desc: I18n.t('SCENE_RUN_SCENE_DESC'),
        onPress: () => this.openScenes(true),
      },
      {
        icon: SCENE_ICONS.AUTOMATION,
        title: I18n.t('SCENE_SWITCH_AUTOMATION'),
        desc: I18n.t('SCENE_SWITCH_AUTOMATION_DESC'),
        onPress: () => this.openScenes(false),
      },
      {
        icon: SCENE_ICONS.DELAY_TASK_ICON,
        title: I18n.t('SCENE_TYPE_DELAY_TITLE'),
        desc: I18n.t('SCENE_WAIT_DESC'),
        onPress: () => this.openDelay(),
      },
      ...(this.editor.mayNotify ? [notice] : []),
    ]
  }
  /** Whether the app can change this action of the scene. */
  canOpenTask({ deviceRecord, record }: SceneTask): boolean {
    if (!deviceRecord) return Boolean(record)
    return !deviceRecord.isNotSupportedDevice && Boolean(deviceRecord.device?.sceneTemplate?.taskOperations)
  }
  openTask(task: SceneTask): void {
    const device = task.deviceRecord?.device
    if (device) this.openDevice(device, { task })
    else if (task.type === 'scene') this.openScenes(task.actionTask?.action === 'operate', task)
    else if (task.type === 'delay') this.openDelay(task)
    else if (task.type === 'pushNotify') this.openNotice(task)
  }
  private openScenes(isOperate: boolean, task?: SceneTask): void {
    this.navigation.navigate('SceneActionSceneSelectScreen', {
      isOperate,
      defaultAction: task?.actionTask ?? undefined,
      sceneId: this.editor.scene.id,
      onSubmitActionInfo: (actionInfo: SceneActionTask, picker: ScreenNavigation) =>
        this.editor._onSubmitActionTask({ actionInfo, navigation: picker, taskId: task?.id }),
    })
  }
  private openDelay(task?: SceneTask): void {
    const seconds = task?.delayTask?.seconds ?? defaultDelay
    const { navigateValue: value, timerType } = getSpanParams(seconds, true)
    openSetTime({
      title: I18n.t('SCENE_TYPE_DELAY_TITLE'),
      value,
      timerType,
      hourSum: Math.max(6, Math.floor(seconds / 3600) + 1),
      onSubmitTime: (text) => this.editor._onSubmitDelayTime(readSeconds(text), task?.id),
    })
  }
  private openNotice(task?: SceneTask): void {
    const stored = task?.notifyTask?.customPushInfo.text
    this.navigation.navigate('SceneEditNoticeScreen', {
      defaultValue: task && (stored || I18n.t('SCENE_ACTION_NOTIFY_EXECUTED')),
      isUpdate: Boolean(stored),
      editNoticeCallBack: async (text: string) => {
        if (!(await mayShowNotices())) return false
        this.editor._onSubmitNotice(text, task?.id)
        return true
      },
    })
  }

  // Devices

  /** Returns what puts a device picker's choice into the scene: as a new part, or in place of the one with this id. */
  private readonly saveChosen = (isCondition: boolean, id?: string) => (chosen: ChosenDevice) => {
    const { sceneConditionDeviceInfo, sceneDeviceTask } = chosen
    if (isCondition && sceneConditionDeviceInfo)
      this.editor._onSubmitDeviceConditionInfo({ ...chosen, sceneConditionDeviceInfo, triggerId: id })
    else if (sceneDeviceTask) this.editor._onSubmitDeviceTaskInfo({ ...chosen, sceneDeviceTask, taskId: id })
  }
  /** Called by `pluginSceneBridge` with the choices of a plug-in's page. */
  onReceiveCustomSceneOperations(choice: CustomChoice, device: Thing): { error: number; message?: string } {
    try {
      this.editor.takeCustomChoice(choice, device)
      if (choice.goBackKey) closeFrom(this.navigation, choice.goBackKey)
      return { error: 0 }
    } catch (failure) {
      const { error, message } = SceneResultErrorMap.operationsSaveError
      LogUtil.error('SceneAddOrUpdateScreen ', 'plug-in ', device.uiid, ' ', (failure as Error)?.message)
      return { error, message: `${message}, error: ${(failure as Error)?.message}` }
    }
  }
  private openDevices(isCondition: boolean): void {
    const { allHomeDeviceData, supportLocalDevice, isNormal } = this
    this.navigation.navigate('SceneDeviceListScreen', {
      allHomeDeviceData,
      supportLocalDevice,
      isNormal,
      isCondition,
      scene: this.editor.scene,
      onSubmitDeviceInfo: this.saveChosen(isCondition),
    })
  }
  private openDevice(device: Thing, part: { trigger?: SceneConditionTrigger; task?: SceneTask }): void {
    const { trigger, task } = part
    const isCondition = Boolean(trigger)
    if (hasOwnScenePage(device)) {
      const operations = (trigger?.deviceInfo ?? task?.deviceRecord)?.operations
      return void openScenePlugin(device, { operations, isCondition, taskId: task?.id, triggerId: trigger?.id })
    }
    this.navigation.navigate('SceneDeviceInfoPickerScreen', {
      device,
      trigger,
      task,
      isCondition,
      isNormal: this.isNormal,
      scene: this.editor.scene,
      onSubmitDeviceInfo: this.saveChosen(isCondition, (trigger ?? task)!.id),
    })
  }
}
