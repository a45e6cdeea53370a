import { observable, observableRef } from 'mobx'
import { v4 as uuid } from 'uuid'
import { LogUtil } from '../../core/log/LogUtil'
import { I18n } from '../../core/texts/I18n'
import { lookUp } from '../../core/util/outside'
import { OtherSceneInfo } from '../model/records'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import type { DateTimeInfo } from '../timers/DateTimeInfo'
import { SCENE_CONDITION_TRIGGER_TYPE, type SceneOperation } from './sceneContract'
import { createOperations, SceneDeviceTriggerInfo } from './sceneDevices'
import { SCENE_ICONS, type ScenePicture } from './sceneIcons'
import { SceneSunInfo } from './SceneSunInfo'
import { describeTime, getSunDescText } from './sceneWords'
import { ServerSource } from './ServerSource'
import { getPhoneZone, hasMoment, readTimerInfo, writeTimerInfo } from './timerInfo'

const { SCENE_CONDITION_TYPE_DEVICE, SCENE_CONDITION_TYPE_SUN, SCENE_CONDITION_TYPE_TIMER } =
  SCENE_CONDITION_TRIGGER_TYPE

/** One thing that starts an automation, or has to be true for it. */
export class SceneConditionTrigger {
  id = uuid()
  @observable accessor type: string | null = null
  @observableRef accessor timeInfo: DateTimeInfo | null = null
  @observableRef accessor sunInfo: SceneSunInfo | null = null
  @observableRef accessor deviceInfo: SceneDeviceTriggerInfo | null = null
  otherSceneInfo?: OtherSceneInfo
  private source?: ServerSource

  constructor(other?: SceneConditionTrigger) {
    if (!other) return
    const { id, type, otherSceneInfo, source } = other
    Object.assign(this, { id, type, otherSceneInfo, source })
    // Whoever edits a copy changes its records in place.
    this.deviceInfo = other.deviceInfo?.copy() ?? null
    if (other.timeInfo) this.timeInfo = readTimerInfo(writeTimerInfo(other.timeInfo))
    if (other.sunInfo) this.sunInfo = new SceneSunInfo(other.sunInfo)
  }

  static createFromServerData(server?: Params): SceneConditionTrigger | undefined {
    if (!server) {
      LogUtil.info('SceneConditionTrigger ', 'createFromServerData trigger is null')
      return undefined
    }
    const { triggerType, timerInfo, sunInfo, deviceInfo, otherSceneInfo } = server
    const trigger = new SceneConditionTrigger()
    trigger.type = triggerType
    if (triggerType === 'timer' && hasMoment(timerInfo)) trigger.timeInfo = readTimerInfo(timerInfo)
    if (triggerType === 'sun' && sunInfo) trigger.sunInfo = new SceneSunInfo(sunInfo)
    if (triggerType === 'device' && deviceInfo)
      trigger.deviceInfo = SceneDeviceTriggerInfo.createFromServerData(deviceInfo)
    if (triggerType === 'scene' && otherSceneInfo)
      trigger.otherSceneInfo = OtherSceneInfo.createFromServerData(otherSceneInfo)
    trigger.source = new ServerSource(server, trigger.write())
    return trigger
  }
  /** What the cloud sent, unless somebody has changed it since. */
  getServerData(): Params {
    const now = this.write()
    return this.source?.pick(now) ?? now
  }
  private write(): Params {
    const { type, timeInfo, sunInfo, deviceInfo, otherSceneInfo } = this
    const info = {
      timer: { timerInfo: timeInfo && writeTimerInfo(timeInfo) },
      sun: { sunInfo: sunInfo?.getServerData() },
      device: { deviceInfo: deviceInfo?.getServerData() },
      scene: { otherSceneInfo: otherSceneInfo?.toJson() },
    }[type ?? '']
    return { triggerType: type, ...info }
  }

  /** Keeps a copy: the picker goes on with the record it has given. */
  setTimeCondition(timeInfo: DateTimeInfo): void {
    this.type = SCENE_CONDITION_TYPE_TIMER
    this.timeInfo = readTimerInfo({ ...writeTimerInfo(timeInfo), zone: getPhoneZone() })
  }
  setSunCondition(sunInfo: SceneSunInfo): void {
    this.type = SCENE_CONDITION_TYPE_SUN
    this.sunInfo = sunInfo
  }
  setDeviceCondition(deviceInfo: SceneDeviceTriggerInfo): void {
    this.type = SCENE_CONDITION_TYPE_DEVICE
    this.deviceInfo = deviceInfo
  }
  setDeviceCustomSceneCondition(device: Thing, operations: readonly SceneOperation[]): void {
    this.setDeviceCondition(
      new SceneDeviceTriggerInfo({ device, operations: createOperations(device, operations, true) }),
    )
  }

  getConditionTitle(): string {
    const { type, sunInfo, deviceInfo, otherSceneInfo } = this
    if (type === 'timer') return I18n.t('TIME_OF_DAY')
    if (type === 'sun') return sunInfo ? getSunDescText(sunInfo.type) : ''
    return deviceInfo?.getOperationTitle() ?? otherSceneInfo?.name ?? I18n.t('SCENE_PART_UNKNOWN')
  }
  getConditionDesc(): string {
    const { timeInfo, sunInfo, deviceInfo } = this
    if (timeInfo) return describeTime(timeInfo)
    if (sunInfo) return getSunDescText(sunInfo.type, sunInfo.offsetMinutes)
    return deviceInfo?.getOperationDesc() ?? ''
  }
  getConditionSubtitle(): string {
    return this.sunInfo?.cityStr ?? this.deviceInfo?.getTaskSubtitle() ?? ''
  }
  getConditionIcon(): ScenePicture {
    if (this.deviceInfo) return this.deviceInfo.getOperationIcon()
    const icons: Record<string, ScenePicture> = {
      timer: SCENE_ICONS.SCENE_TIMER_CONDITION,
      sun: SCENE_ICONS.SCENE_SUN_CONDITION,
      scene: SCENE_ICONS.SCENE_TASK_ICON,
    }
    return lookUp(icons, this.type) ?? SCENE_ICONS.UNKNOWN
  }
  toJson(): Params {
    return { id: this.id, type: this.type, ...this.deviceInfo?.toJson() }
  }
}
