import { action, observable, observableShallow } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { lookUp } from '../../core/util/outside'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { DATE_TIME_INFO_TYPE, type DateTimeInfo } from '../timers/DateTimeInfo'
import { findObstacle, isOver } from './findObstacle'
import { SceneConditionTrigger } from './SceneConditionTrigger'
import { SCENE_CONDITION_TYPE, type SceneOperation, VERIFY_CODE, type Verified, verified } from './sceneContract'
import type { SceneDeviceTriggerInfo } from './sceneDevices'
import { createDefaultWindow, SceneEffectiveDateTime } from './SceneEffectiveDateTime'
import { SCENE_ICONS, type ScenePicture } from './sceneIcons'
import type { SceneSunInfo } from './SceneSunInfo'

const {
  SCENE_CONDITION_TYPE_CLICK: click,
  SCENE_CONDITION_TYPE_NFC: nfc,
  SCENE_CONDITION_TYPE_AND: and,
  SCENE_CONDITION_TYPE_OR: or,
} = SCENE_CONDITION_TYPE
const { DATE_TIME_INFO_TYPE_ONCE: once } = DATE_TIME_INFO_TYPE
type ConditionType = (typeof SCENE_CONDITION_TYPE)[keyof typeof SCENE_CONDITION_TYPE]

/** The server's `sceneType` of tap and tag scenes; all others are automations. */
const serverKinds: Partial<Record<string, string>> = { [click]: 'manual', [nfc]: 'nfc' }

/** How a scene starts: by a tap, by a tag, or by itself, when its triggers fire during its active times. */
export class SceneCondition {
  @observable accessor type: ConditionType | null = click
  @observableShallow accessor triggers: SceneConditionTrigger[] = []
  @observableShallow accessor effectiveDateTimes: SceneEffectiveDateTime[] = []
  /** The server's `sceneType` of this automation. */
  private automationKind = 'condition'
  /** The server's condition. Fields that the app doesn't know are sent back with it. */
  private source: Params = {}
  /** The server's windows of a tap or tag scene: sent back unchanged. */
  private otherRanges: Params[] = []

  constructor(other?: SceneCondition) {
    if (!other) return
    const { type, automationKind, source, otherRanges } = other
    Object.assign(this, { type, automationKind, source, otherRanges })
    this.triggers = other.triggers.map((trigger) => new SceneConditionTrigger(trigger))
    this.effectiveDateTimes = other.effectiveDateTimes.map((window) => new SceneEffectiveDateTime(window))
  }

  /** Reads the condition of a scene as the cloud stores it. `optRanges`: the scene's active times. */
  static createFromServerData(
    sceneType: string | undefined,
    condition: Params | undefined,
    optRanges?: Params[],
  ): SceneCondition | undefined {
    if (!sceneType) {
      LogUtil.info('SceneCondition ', 'createFromServerData sceneType is null')
      return undefined
    }
    const made = new SceneCondition()
    if (sceneType === 'manual' || sceneType === 'nfc') {
      made.type = sceneType === 'nfc' ? nfc : click
      made.otherRanges = optRanges ?? []
      return made
    }
    if (!condition) throw new Error('an automation without a condition')
    const { type, triggers } = condition
    Object.assign(made, { type, source: condition, automationKind: sceneType })
    made.triggers = ((triggers ?? []) as Params[]).flatMap(
      (one) => SceneConditionTrigger.createFromServerData(one) ?? [],
    )
    made.effectiveDateTimes = optRanges
      ? optRanges.flatMap((range) => SceneEffectiveDateTime.createFromServer(range) ?? [])
      : [createDefaultWindow()]
    return made
  }
  /** The server's `sceneType` of a scene with this condition. */
  getSceneType(): string {
    return lookUp(serverKinds, this.type) ?? this.automationKind
  }
  /** The condition for the cloud. Triggers that the cloud left out stay out: an empty list would delete them. */
  getServerCondition(): Params {
    const { source, type } = this
    const triggers = this.triggers.map((trigger) => trigger.getServerData())
    return { ...source, type, ...((source['triggers'] || triggers.length > 0) && { triggers }) }
  }
  /** The active times for the cloud, its `optRanges`. */
  getEffectiveDateTime(): Params[] {
    return lookUp(serverKinds, this.type) ? this.otherRanges : this.effectiveDateTimes.map((one) => one.getServerData())
  }

  /** Adds a trigger. The first one makes the scene an automation. */
  @action addTrigger(trigger: SceneConditionTrigger): void {
    if (this.type !== and && this.type !== or) {
      this.type = or
      if (!this.effectiveDateTimes.length) this.effectiveDateTimes = [createDefaultWindow()]
    }
    this.triggers = [...this.triggers, trigger]
  }
  /** Adds a trigger, or changes the one with this id. */
  private fill(triggerId: string | null, fill: (trigger: SceneConditionTrigger) => void): void {
    const trigger = triggerId ? this.triggers.find(({ id }) => id === triggerId) : new SceneConditionTrigger()
    if (!trigger) return
    fill(trigger)
    if (!triggerId) this.addTrigger(trigger)
  }
  /** Lets a time start the scene: as a new trigger, or in place of what the trigger with this id had. */
  @action setTimerTrigger(timeInfo: DateTimeInfo, triggerId: string | null = null): void {
    if (!this.effectiveDateTimes.length) this.effectiveDateTimes = [createDefaultWindow()]
    this.fill(triggerId, (trigger) => trigger.setTimeCondition(timeInfo))
  }
  @action setSunTrigger(sunInfo: SceneSunInfo, triggerId: string | null = null): void {
    this.fill(triggerId, (trigger) => trigger.setSunCondition(sunInfo))
  }
  @action setDeviceTrigger(deviceInfo: SceneDeviceTriggerInfo, triggerId: string | null = null): void {
    this.fill(triggerId, (trigger) => trigger.setDeviceCondition(deviceInfo))
  }
  /** Lets a device start the scene, as chosen on a page of the device's plug-in. */
  @action setDeviceCustomSceneTrigger(triggerId: string | null, device: Thing, operations: SceneOperation[]): void {
    this.fill(triggerId, (trigger) => trigger.setDeviceCustomSceneCondition(device, operations))
  }
  @action removeTrigger(triggerId: string): void {
    this.triggers = this.triggers.filter(({ id }) => id !== triggerId)
    if (!this.triggers.length) this.type = null
    if (!this.effectiveDateTimes.length && this.triggers.every(({ isAnyTime }) => isAnyTime))
      this.effectiveDateTimes = [createDefaultWindow()]
  }
  @action setNfcCondition(): void {
    this.type = nfc
    this.triggers = []
    this.otherRanges = []
  }

  verify(): Verified {
    if (this.type === click || this.type === nfc) return verified
    if (!this.triggers.length) return { error: VERIFY_CODE.CONDITION_HAVE_NO_TRIGGER }
    const obstacle = findObstacle(this)
    if (obstacle) return { error: obstacle }
    const refuse = (trigger: SceneConditionTrigger) =>
      trigger.deviceInfo?.device?.sceneTemplate?.verifyTrigger?.(trigger) || undefined
    return this.triggers.map(refuse).find(Boolean) ?? verified
  }
  /**
   * Moves "once, at 7:00" to the next 7:00 if its moment is over by the time the scene is saved: for triggers that the user
   * has just set (`isChosen`), or if nothing else could start the scene. Other past times stay as they are.
   */
  @action moveOnTimes(isChosen: (trigger: SceneConditionTrigger) => boolean = () => false): void {
    const over = this.triggers.filter(({ timeInfo }) => timeInfo?.type === once && isOver(timeInfo))
    const needsAll = findObstacle(this) === VERIFY_CODE.TIME_IS_OVER
    for (const trigger of over) if (needsAll || isChosen(trigger)) trigger.moveOnTime()
  }

  /** Ids of the triggers' devices that the current home doesn't have. */
  checkNeedRequestDeviceInfo(): string[] {
    return this.triggers.flatMap(({ deviceInfo }) => deviceInfo?.needRequestDeviceInfo?.deviceid || [])
  }
  getConditionIcons(): ScenePicture[] {
    if (this.type === click) return [SCENE_ICONS.SCENE_CLICK_CONDITION]
    if (this.type === nfc) return [SCENE_ICONS.NFC_TASK_ICON]
    return this.triggers.map((trigger) => trigger.getConditionIcon())
  }
  /** The condition as plain data. No page uses it. */
  toJson(): Params {
    const { type, triggers, effectiveDateTimes } = this
    return {
      type,
      triggers: triggers.map((trigger) => trigger.toJson()),
      effectiveDateTimes: effectiveDateTimes.map((window) => window.toJson()),
    }
  }
}
