import { observable, observableRef } from 'mobx'
import dayjs from 'dayjs'
import { v4 as uuid } from 'uuid'
import { LogUtil } from '../../core/log/LogUtil'
import { I18n } from '../../core/texts/I18n'
import { lookUp } from '../../core/util/outside'
import { OtherSceneInfo } from '../model/records'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { nextMoment } from '../../ui/pickers/timeInfo'
import { DateTimeInfo } from '../timers/DateTimeInfo'
import { SCENE_CONDITION_TRIGGER_TYPE, type SceneOperation, type SceneTriggerType } from './sceneContract'
import { createOperations, SceneDeviceTriggerInfo } from './sceneDevices'
import { SCENE_ICONS, type ScenePicture } from './sceneIcons'
import { SceneSunInfo } from './SceneSunInfo'
import { describeTime, getSunDescText } from './sceneWords'
import { ServerSource } from './ServerSource'
import { getPhoneZone, hasMoment, readTimerInfo, writeTimerInfo } from './timerInfo'

const { SCENE_CONDITION_TYPE_DEVICE, SCENE_CONDITION_TYPE_SUN, SCENE_CONDITION_TYPE_TIMER } =
  SCENE_CONDITION_TRIGGER_TYPE

interface Kind {
  /** Reads the trigger's fields from the server's record. */
  read(server: Params): Partial<SceneConditionTrigger>
  write(trigger: SceneConditionTrigger): Params
  icon: ScenePicture
  /** The trigger may fire at any time of day, so that active times make sense. */
  isAnyTime: boolean
}
const kinds: Record<SceneTriggerType, Kind> = {
  timer: {
    read: ({ timerInfo }) => (hasMoment(timerInfo) ? { timeInfo: readTimerInfo(timerInfo) } : {}),
    write: ({ timeInfo }) => ({ timerInfo: timeInfo && writeTimerInfo(timeInfo) }),
    icon: SCENE_ICONS.SCENE_TIMER_CONDITION,
    isAnyTime: false,
  },
  sun: {
    read: ({ sunInfo }) => (sunInfo ? { sunInfo: new SceneSunInfo(sunInfo) } : {}),
    write: ({ sunInfo }) => ({ sunInfo: sunInfo?.getServerData() }),
    icon: SCENE_ICONS.SCENE_SUN_CONDITION,
    isAnyTime: true,
  },
  device: {
    read: ({ deviceInfo }) =>
      deviceInfo ? { deviceInfo: SceneDeviceTriggerInfo.createFromServerData(deviceInfo) } : {},
    write: ({ deviceInfo }) => ({ deviceInfo: deviceInfo?.getServerData() }),
    icon: SCENE_ICONS.UNKNOWN, // the device has its own
    isAnyTime: true,
  },
  scene: {
    read: ({ otherSceneInfo }) =>
      otherSceneInfo ? { otherSceneInfo: OtherSceneInfo.createFromServerData(otherSceneInfo) } : {},
    write: ({ otherSceneInfo }) => ({ otherSceneInfo: otherSceneInfo?.toJson() }),
    icon: SCENE_ICONS.SCENE_TASK_ICON,
    isAnyTime: false,
  },
}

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
    const { id, type, source, deviceInfo } = other
    Object.assign(this, { id, type, source })
    // the editors change a record in place: a copy needs its own
    if (deviceInfo) this.deviceInfo = deviceInfo.copy()
    else this.read(other.write())
  }

  static createFromServerData(server?: Params): SceneConditionTrigger | undefined {
    if (!server) {
      LogUtil.info('SceneConditionTrigger ', 'createFromServerData trigger is null')
      return undefined
    }
    const trigger = new SceneConditionTrigger()
    trigger.type = server['triggerType']
    trigger.read(server)
    trigger.source = new ServerSource(server, trigger.write())
    return trigger
  }
  /** The trigger for the cloud: as the cloud sent it, unless the user has changed it. */
  getServerData(): Params {
    const now = this.write()
    return this.source?.pick(now) ?? now
  }
  private read(server: Params): void {
    Object.assign(this, lookUp(kinds, this.type)?.read(server))
  }
  /** The trigger in the cloud's form, with times of the phone's zone. */
  private write(): Params {
    return { triggerType: this.type, ...lookUp(kinds, this.type)?.write(this) }
  }
  /** Whether the trigger may fire at any time of day, so that active times make sense. */
  get isAnyTime(): boolean {
    return Boolean(lookUp(kinds, this.type)?.isAnyTime)
  }

  /** Makes the trigger one by time. Stores a copy, as the picker goes on changing its own record. */
  setTimeCondition(timeInfo: DateTimeInfo): void {
    this.type = SCENE_CONDITION_TYPE_TIMER
    this.timeInfo = readTimerInfo({ ...writeTimerInfo(timeInfo), zone: getPhoneZone() })
  }
  /** Moves "once, at 7:00" to the next 7:00. */
  moveOnTime(): void {
    const at = dayjs(this.timeInfo!.oneShotTimestamp)
    const oneShotTimestamp = nextMoment([at.hour(), at.minute(), 0])
    this.setTimeCondition(Object.assign(new DateTimeInfo(), this.timeInfo, { oneShotTimestamp }))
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

  /** The first line of the trigger's row: what it is about, such as the time or a device's reading. */
  getConditionTitle(): string {
    const { type, sunInfo, deviceInfo, otherSceneInfo } = this
    if (type === 'timer') return I18n.t('TIME_OF_DAY')
    if (type === 'sun') return sunInfo ? getSunDescText(sunInfo.type) : I18n.t('sunup_sunset_conditions')
    return deviceInfo?.getOperationTitle() ?? otherSceneInfo?.name ?? I18n.t('SCENE_PART_UNKNOWN')
  }
  /** The condition in words, such as "Every day, 7:00". */
  getConditionDesc(): string {
    const { timeInfo, sunInfo, deviceInfo } = this
    if (timeInfo) return describeTime(timeInfo)
    if (sunInfo) return getSunDescText(sunInfo.type, sunInfo.offsetMinutes)
    return deviceInfo?.getOperationDesc() ?? ''
  }
  /** The place that it is about: the city for sunrise and sunset, or the device's room. */
  getConditionSubtitle(): string {
    return this.sunInfo?.cityStr ?? this.deviceInfo?.getTaskSubtitle() ?? ''
  }
  getConditionIcon(): ScenePicture {
    if (this.sunInfo?.type === 'sunset') return SCENE_ICONS.SUNSET
    return this.deviceInfo?.getOperationIcon() ?? lookUp(kinds, this.type)?.icon ?? SCENE_ICONS.UNKNOWN
  }
  /** The trigger as plain data. No page uses it. */
  toJson(): Params {
    return { id: this.id, type: this.type, ...this.deviceInfo?.toJson() }
  }
}
