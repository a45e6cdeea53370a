import { observable, observableRef } from 'mobx'
import { v4 as uuid } from 'uuid'
import { LogUtil } from '../../core/log/LogUtil'
import { I18n } from '../../core/texts/I18n'
import { lookUp, toNumber, toText } from '../../core/util/outside'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { SceneActionTask, SceneDelayTask, SceneNotifyTask } from './sceneActions'
import { SCENE_TASK_TYPE, type SceneOperation, type Verified, verified } from './sceneContract'
import { createOperations, SceneDeviceGroupTask, SceneDeviceTask, SceneLocalDeviceTask } from './sceneDevices'
import { SCENE_ICONS, type ScenePicture } from './sceneIcons'
import { ServerSource } from './ServerSource'

/** By the kind of an action: the field that holds its record, the server's field of it, and the record's class. */
const kinds = {
  [SCENE_TASK_TYPE.SCENE_TASK_TYPE_DEVICE]: ['deviceTask', 'deviceInfo', SceneDeviceTask],
  [SCENE_TASK_TYPE.SCENE_TASK_TYPE_GROUP_DEVICE]: ['deviceGroupTask', 'deviceGroupInfo', SceneDeviceGroupTask],
  [SCENE_TASK_TYPE.SCENE_TASK_TYPE_LOCAL_DEVICE]: ['localDeviceTask', 'localDeviceInfo', SceneLocalDeviceTask],
  [SCENE_TASK_TYPE.SCENE_TASK_TYPE_SCENE]: ['actionTask', 'sceneInfo', SceneActionTask],
  [SCENE_TASK_TYPE.SCENE_TASK_TYPE_DELAY]: ['delayTask', 'delayInfo', SceneDelayTask],
  [SCENE_TASK_TYPE.SCENE_TASK_TYPE_NOTIFY]: ['notifyTask', 'customPushInfo', SceneNotifyTask],
} as const
type Kind = keyof typeof kinds
const icons: Record<string, ScenePicture> = {
  scene: SCENE_ICONS.SCENE_TASK_ICON,
  delay: SCENE_ICONS.DELAY_TASK_ICON,
  pushNotify: SCENE_ICONS.NOTIFY_TASK_ICON,
}

/** One action of a scene: its kind, and the one record of that kind. */
export class SceneTask {
  id = uuid()
  @observable accessor type = ''
  @observableRef accessor deviceTask: SceneDeviceTask | null = null
  @observableRef accessor deviceGroupTask: SceneDeviceGroupTask | null = null
  /** For a device that only the phone reaches. */
  @observableRef accessor localDeviceTask: SceneLocalDeviceTask | null = null
  /** Runs another scene, or switches an automation on or off. */
  @observableRef accessor actionTask: SceneActionTask | null = null
  @observableRef accessor delayTask: SceneDelayTask | null = null
  @observableRef accessor notifyTask: SceneNotifyTask | null = null
  /** In the log of a run: how the action ended, 0 for well. */
  result?: number
  private source?: ServerSource

  constructor(other?: SceneTask) {
    if (!other) return
    const { id, type, result, source } = other
    Object.assign(this, { id, type, result, source })
    // the editors change a record in place: a copy needs its own
    const { record, deviceRecord } = other
    const Record = record?.constructor as (new (record: SceneTask['record']) => SceneTask['record']) | undefined
    if (Record) this.setRecord(type as Kind, deviceRecord?.copy() ?? new Record(record))
  }

  /** Reads an action as the cloud stores it. Undefined if it is empty or doesn't say what kind of action it is. */
  static createFromServerData(action?: Params): SceneTask | undefined {
    const type = toText(action?.['actionType'])
    if (!action || !type) {
      LogUtil.info('SceneTask ', 'createFromServerData actionType is null')
      return undefined
    }
    const task = new SceneTask()
    task.type = type
    const kind = lookUp(kinds, type)
    if (kind) {
      const [field, info, Record] = kind
      if (action[info] || type === 'pushNotify')
        Object.assign(task, { [field]: Record.createFromServerData(action[info]) ?? null })
    }
    task.result = toNumber(action['error'] ?? 0, -1)
    task.source = new ServerSource(action, task.write())
    return task
  }
  /** The action for the cloud: as the cloud sent it, unless the user has changed it. */
  getServerData(): Params {
    const now = this.write()
    return this.source?.pick(now) ?? now
  }
  /** A copy of the action with another command for its device or group. */
  withParams(params: Params): SceneTask {
    const data = this.getServerData()
    const info = kinds[this.type as Kind][1]
    const changed = SceneTask.createFromServerData({ ...data, [info]: { ...data[info], params } })!
    return Object.assign(changed, { id: this.id })
  }
  private write(): Params {
    const info = lookUp(kinds, this.type)?.[1]
    return { actionType: this.type, ...(info && this.record && { [info]: this.record.getServerData() }) }
  }

  /** The one record that this action's kind uses. */
  get record() {
    const field = lookUp(kinds, this.type)?.[0]
    return field ? this[field] : null
  }
  /** The record of an action that drives a device or a group. */
  get deviceRecord(): SceneDeviceTask | null {
    return this.record instanceof SceneDeviceTask ? this.record : null
  }
  /** Makes this an action of another kind, with its record. */
  private setRecord(type: Kind, record: SceneTask['record']): void {
    this.type = type
    Object.assign(this, { [kinds[type][0]]: record })
  }
  setDeviceTask(task: SceneDeviceTask): void {
    this.setRecord('device', task)
  }
  setDeviceGroupTask(task: SceneDeviceGroupTask): void {
    this.setRecord('deviceGroup', task)
  }
  setLocalDeviceTask(task: SceneLocalDeviceTask): void {
    this.setRecord('localDevice', task)
  }
  setDelayTask(task: SceneDelayTask): void {
    this.setRecord('delay', task)
  }
  setActionTask(task: SceneActionTask): void {
    this.setRecord('scene', task)
  }
  setNotifyTask(task: SceneNotifyTask): void {
    this.setRecord('pushNotify', task)
  }
  /** Makes this a device's action, with the choices from a plug-in's own page. */
  setDeviceCustomSceneTask(device: Thing, operations: readonly SceneOperation[]): void {
    this.setDeviceTask(new SceneDeviceTask({ device, operations: createOperations(device, operations, false) }))
  }

  /** The command that the app sends itself, for a device that only the phone reaches. */
  getSendParams(): { deviceid: string; params: Params } | undefined {
    return this.localDeviceTask?.getSendParams()
  }
  /** The id of the action's device or group, if the current home doesn't have it. */
  checkDeviceInfo(): string[] {
    const { deviceid, groupId } = this.deviceRecord?.needRequestDeviceInfo ?? {}
    return [deviceid ?? groupId ?? ''].filter(Boolean)
  }
  /** Checks whether the action is complete. Those that the app can't read pass, as they are sent back unchanged. */
  verify(): Verified {
    return this.record?.verify() ?? verified
  }

  getOperationTitle(): string {
    return this.record?.getOperationTitle() ?? I18n.t('SCENE_PART_UNKNOWN')
  }
  getOperationDesc(): string {
    return this.record?.getOperationDesc() ?? ''
  }
  getOperationIcon(): ScenePicture {
    return this.deviceRecord?.getOperationIcon() ?? lookUp(icons, this.type) ?? SCENE_ICONS.UNKNOWN
  }
  /** The room of the action's device, or the home of the scene that it runs. */
  getTaskSubtitle(): string {
    return (this.deviceRecord ?? this.actionTask)?.getTaskSubtitle() ?? ''
  }
  /** The action as plain data. No page uses it. */
  toJson(): Params {
    return { id: this.id, type: this.type, result: this.result, ...this.record?.toJson() }
  }
}
