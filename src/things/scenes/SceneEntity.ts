import { action, observable, observableRef, observableShallow } from 'mobx'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { isRecord, toList, toNumber, toRecord, toText } from '../../core/util/outside'
import { isSame } from '../changes/mergeEdits'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { runScene } from './runScene'
import { SceneCondition } from './SceneCondition'
import { SceneOperation, VERIFY_CODE, type Verified, verified } from './sceneContract'
import type { SceneDelayTask } from './sceneActions'
import { type SceneDeviceGroupTask, type SceneDeviceInfo, SceneDeviceTask, SceneLocalDeviceTask } from './sceneDevices'
import { getIconArray, type ScenePicture } from './sceneIcons'
import { SceneTask } from './SceneTask'
import { sceneWorld } from './sceneWorld'
import { fetchThings } from './thingsElsewhere'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'

// Fields that a copy of the scene takes over as they are.
const identity = ['id', 'name', 'familyid', 'familyName', 'normalIndex', 'iconIndex', 'nfcid', 'sceneType'] as const
const settings = ['handlerType', 'controller', 'validity', 'showOnHomepage', 'notify', 'associatedDevice'] as const

/** One scene of a home: how it starts, and what it does. */
export class SceneEntity {
  static readonly VERIFY_CODE = VERIFY_CODE

  /** Null on a copy that is about to be added. */
  @observable accessor id: string | null = null
  @observable accessor name = ''
  @observable accessor familyid = ''
  @observable accessor familyName = ''
  /** The scene's place in the user's order. */
  @observable accessor normalIndex = 0
  @observable accessor iconIndex = 0
  /** The id on the scene's tags. */
  @observable accessor nfcid = ''
  /** "local": a hub runs the scene. */
  @observable accessor handlerType: string | null = null
  /** The hub that was chosen to run it. */
  @observableRef accessor controller: { deviceId: string } | null = null
  @observableRef accessor condition: SceneCondition | null = new SceneCondition()
  @observableShallow accessor taskList: SceneTask[] = []
  /** Whether an automation or a tag scene is switched on. */
  @observable accessor validity = true
  @observable accessor showOnHomepage = false
  /** Whether the user gets an e-mail when the scene has run. */
  @observable accessor notify = false
  /** "nfc" for a scene that a tag starts. */
  sceneType?: string
  /** A device that keeps scenes of its own in the cloud. */
  associatedDevice?: { deviceid: string; params: Params }
  /** False: the app can show, run and switch the scene, but not edit it. */
  isReadable = true
  /** The server's `nfc`, and all fields that the app doesn't know: sent back unchanged. */
  private nfc?: Params
  private unknown: Params = {}
  /** The server's record of a scene that can't be read. It is sent back unchanged when the scene is switched. */
  private unread?: Params
  /** Defaults for lists that the server has left out. They aren't sent unless the user changes them. */
  private leftOut: Params = {}

  constructor(other?: SceneEntity) {
    if (!other) {
      const { id = '', name = '' } = sceneWorld.getHomeOfNewScene() ?? {}
      Object.assign(this, { familyid: id, familyName: name })
      return
    }
    for (const field of [...identity, ...settings]) Object.assign(this, { [field]: other[field] })
    const { isReadable, nfc, unknown, unread, leftOut } = other
    Object.assign(this, { isReadable, nfc, unknown, unread, leftOut })
    this.condition = other.condition && new SceneCondition(other.condition)
    this.taskList = other.taskList.map((task) => new SceneTask(task))
  }

  /** Reads a scene from the cloud's record. Never fails: a faulty record becomes a scene that can't be edited. */
  static createFromServerData(record: Params): SceneEntity {
    const scene = new SceneEntity()
    scene.readFields(record)
    try {
      const { sceneType, condition, optRanges, operations } = record
      scene.condition = SceneCondition.createFromServerData(sceneType, condition, optRanges) ?? null
      scene.taskList = ((operations ?? []) as Params[]).flatMap((one) => SceneTask.createFromServerData(one) ?? [])
      if (!operations) scene.leftOut['operations'] = []
      if (!optRanges) scene.leftOut['optRanges'] = scene.condition?.getEffectiveDateTime()
    } catch (error) {
      LogUtil.error('SceneEntity ', 'cannot be read ', scene.id, ' ', (error as Error)?.message)
      scene.isReadable = false
      scene.unread = record
      scene.condition = new SceneCondition()
      if (record['sceneType'] !== 'manual') scene.condition.type = record['sceneType'] === 'nfc' ? 'nfc' : 'or'
    }
    return scene
  }
  /** Takes over the fields that are readable even if the scene's triggers or actions aren't. */
  private readFields(record: Params): void {
    const { id, name = '', familyid = '', familyName = '', index = 0, ...rest } = record
    const { nfcid, handlerType = null, controller = null, showOnHomepage = false, ...more } = rest
    const { notify = false, associatedDevice, condition, nfc, sceneType, optRanges, operations, ...unknown } = more
    const iconIndex = toNumber(unknown['iconIndex']) // only tap scenes show one, but others keep theirs too
    const texts = { name: toText(name), familyName: toText(familyName) }
    if (name && !texts.name) unknown['name'] = name
    Object.assign(this, { id, familyid, ...texts, normalIndex: toNumber(index), iconIndex, handlerType })
    Object.assign(this, { nfcid: nfcid ?? id, controller, showOnHomepage, notify, associatedDevice, nfc, unknown })
    this.validity = !(condition?.disable ?? nfc?.disable)
  }

  /** Whether the scene belongs to one of the user's own homes. Users can change only those. */
  get isBelongToCurrenUser(): boolean {
    return sceneWorld.isOwnHome(this.familyid)
  }

  /** The scene in the cloud's form, to be stored on this phone. */
  toRecord(): Params {
    const { id, familyName, normalIndex: index, handlerType, showOnHomepage } = this
    const fields = this.unread ?? { ...this.unknown, ...this.getFields() }
    return { ...fields, id, familyName, index, handlerType, showOnHomepage }
  }
  /** The body of the request that adds the scene. */
  createAddParams(): Params {
    const params = this.getFields()
    LogUtil.info('SceneEntity ', 'createAddParams ', this.id, ' ', params['sceneType'], ' ', this.taskList.length)
    return params
  }
  private getFields(): Params {
    const { name, familyid, condition, taskList, showOnHomepage, notify, validity, controller } = this
    const sceneType = condition?.getSceneType() ?? 'condition'
    const operations = taskList.map((task) => task.getServerData())
    const ofKind: Record<string, Params> = {
      manual: { iconIndex: this.iconIndex },
      nfc: { nfc: { ...this.nfc, disable: !validity }, nfcid: this.nfcid },
    }
    const params = { name, familyid, sceneType, operations, showOnHomepage, notify }
    return {
      ...params,
      ...(ofKind[sceneType] ?? { condition: { ...condition?.getServerCondition(), disable: !validity } }),
      optRanges: condition?.getEffectiveDateTime() ?? [],
      ...(controller && { controller }),
      ...(this.associatedDevice && { associatedDevice: this.associatedDevice }),
    }
  }
  /** The body of the request that changes the scene. Lists that the server has left out stay out, unless changed. */
  createUpdateParams(): Params {
    if (this.unread) return this.switchUnread(this.unread)
    const { leftOut, unknown } = this
    const params = this.createAddParams()
    for (const list of Object.keys(leftOut)) if (isSame(params[list], leftOut[list])) delete params[list]
    return { ...unknown, id: this.id, ...params, name: params['name'] || (unknown['name'] ?? '') }
  }

  /** The server's record unchanged, but for on or off. */
  private switchUnread({ familyName: _, index: __, handlerType: ___, ...record }: Params): Params {
    const field = record['sceneType'] === 'nfc' ? 'nfc' : 'condition'
    return { ...record, [field]: { ...record[field], disable: !this.validity } }
  }

  /** Whether no action is left, as their devices or scenes were deleted. */
  get isEmpty(): boolean {
    return this.isReadable && !this.taskList.length
  }
  verifyName(): boolean {
    return Boolean(this.name.trim())
  }
  /** Checks the actions and their order. */
  verifyTask(): Verified {
    const { taskList } = this
    const isDelay = (task?: SceneTask) => task?.type === 'delay'
    if (isDelay(taskList.findLast(({ type }) => type !== 'localDevice')))
      return { error: VERIFY_CODE.LAST_TASK_IS_DELAY }
    if (taskList.some((task, index) => isDelay(task) && isDelay(taskList[index + 1])))
      return { error: VERIFY_CODE.CONTINUOUS_DELAY_TASK }
    return taskList.map((task) => task.verify()).find(({ error }) => error !== VERIFY_CODE.SUCCESS) ?? verified
  }
  /** Whether the scene uses a device of a type that the app doesn't know. */
  isHasNotSupportDeivce(): boolean {
    const tasks = this.taskList.flatMap(({ deviceTask, localDeviceTask }) => deviceTask ?? localDeviceTask ?? [])
    const triggers = this.condition?.triggers.flatMap(({ deviceInfo }) => deviceInfo ?? []) ?? []
    return [...tasks, ...triggers].some(({ isNotSupportedDevice }) => isNotSupportedDevice)
  }
  /** Ids of the devices and groups that the scene names and the current home doesn't have. */
  getThingsElsewhere(): string[] {
    const { condition, taskList } = this
    const named = [
      ...(condition?.checkNeedRequestDeviceInfo() ?? []),
      ...taskList.flatMap((task) => task.checkDeviceInfo()),
    ]
    return [...new Set(named)]
  }
  /** Reads the scene's devices and groups of other homes. Shows a message and returns false if that fails. */
  async checkTriggersAndTasksDeviceInfo(showLoading = true): Promise<boolean> {
    const ids = this.getThingsElsewhere()
    if (!ids.length) return true
    const reading = fetchThings(ids)
    if (showLoading && !(await LoadingUtil.during(reading))) return false
    try {
      await reading
      return true
    } catch (error) {
      LogUtil.error('SceneEntity ', 'devices cannot be read ', (error as { error?: number })?.error)
      HttpErrorCodes.interceptorWithV2(error)
      return false
    }
  }
  /** Runs a tap scene. Never throws: a failure is a result, too. */
  sendNormalOperations(): Promise<Result> {
    return runScene(this)
  }

  /** Adds an action, or changes the one with this id. */
  @action fillTask(taskId: string | null, fill: (task: SceneTask) => void): void {
    const task = taskId === null ? new SceneTask() : this.taskList.find(({ id }) => id === taskId)
    if (!task) return
    fill(task)
    if (taskId === null) this.taskList = [...this.taskList, task]
  }
  setDeviceTask(info: SceneDeviceTask, taskId: string | null = null): void {
    this.fillTask(taskId, (task) => task.setDeviceTask(info))
  }
  setDeviceGroupTask(info: SceneDeviceGroupTask, taskId: string | null = null): void {
    this.fillTask(taskId, (task) => task.setDeviceGroupTask(info))
  }
  setDelayTask(info: SceneDelayTask, taskId: string | null = null): void {
    this.fillTask(taskId, (task) => task.setDelayTask(info))
  }
  setLocalDeviceTask({ device, operations }: SceneDeviceInfo, taskId: string | null = null): void {
    this.fillTask(taskId, (task) => task.setLocalDeviceTask(new SceneLocalDeviceTask({ device, operations })))
  }
  setDeviceCustomSceneTask(taskId: string | null = null, device: Thing, operations: readonly SceneOperation[]): void {
    this.fillTask(taskId, (task) => task.setDeviceCustomSceneTask(device, operations))
  }
  /** Removes actions of devices that only the phone reaches: only tap scenes can have them. */
  removeLocalDeviceTask(): void {
    this.taskList = this.taskList.filter(({ type }) => type !== 'localDevice')
  }
  changeTaskList(list: SceneTask[]): void {
    this.taskList = [...list]
  }
  setNotify(flag: boolean): void {
    this.notify = flag
  }
  /** Puts the scene among those that this device keeps in the cloud. */
  setAssociatedDevice(deviceid: string, params: Params): void {
    this.associatedDevice = { deviceid, params }
  }

  getIconArray(): { icon: ScenePicture }[] {
    return getIconArray()
  }
  /** The picture of a tap scene. */
  getNormalIcon(): ScenePicture | undefined {
    return getIconArray()[this.iconIndex]?.icon
  }
  /** The scene as plain data. No page uses it. */
  toJson(): Params {
    const { id, name, nfcid, handlerType, controller, condition, taskList } = this
    const { validity, iconIndex, normalIndex, showOnHomepage, notify } = this
    const parts = { condition: condition?.toJson() ?? '', taskList: taskList.map((task) => task.toJson()) }
    const others = { validity, iconIndex, normalIndex, showOnHomepage, notify }
    return { id, name, nfcid, handlerType, controller, ...parts, ...others }
  }

  /** Reads a run from the older form of the log: the scene as it was then, with the result of each device's action. */
  static createLogObjFromServerLog(scene: SceneEntity, serverLog: Params): { scene: SceneEntity; createTime: unknown } {
    const { sceneRec, operations } = serverLog
    const then = new SceneEntity(scene)
    then.condition = SceneEntity.createFromServerData(sceneRec).condition
    then.taskList = toList(operations)
      .filter(isRecord)
      .map(({ request, response }) => {
        const task = new SceneTask()
        const answer = toRecord(response && JSON.parse(response)) // a silent device has given none
        task.setDeviceTask(readLoggedAction(toRecord(request && JSON.parse(request)), answer))
        task.result = toNumber(answer.error, -1)
        return task
      })
    return { scene: then, createTime: sceneRec.updateTime }
  }
}

/** Reads a device's action and its result from the older form of the log. */
function readLoggedAction({ deviceid, params }: Params, response: Params): SceneDeviceTask {
  const result = response['error'] === 0 ? 'success' : 'fail'
  if (!sceneWorld.findThing(deviceid)) {
    const device = { deviceid, isRemovedDevice: true, family: {} } as unknown as Thing
    const operation = Object.assign(new SceneOperation({ key: '', device }), { result })
    return new SceneDeviceTask({ device, operations: [operation] })
  }
  const task = SceneDeviceTask.createFromServerData({ deviceid, params })
  task.operations = task.operations.map((one) => Object.assign(one, { result }))
  return task
}
