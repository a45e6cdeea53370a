import { observableRef } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { I18n } from '../../core/texts/I18n'
import { GroupEntity } from '../model/GroupEntity'
import type { Thing } from '../model/Thing'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import type { Params } from '../templates/template'
import { getThingIcon, type ScenePicture } from './sceneIcons'
import { type SceneOperation, type SceneOperationClass, VERIFY_CODE, type Verified, verified } from './sceneContract'
import { sceneWorld } from './sceneWorld'
import { isLost } from './thingsElsewhere'

/** A device in a scene, with what was chosen for it. */
export interface SceneDeviceInfo {
  device: Thing
  operations: SceneOperation[]
}
type Classes = Record<string, SceneOperationClass>

const toPlain = <T>(value: T): T => (value === undefined ? value : (JSON.parse(JSON.stringify(value)) as T))

/** A copy whose changes don't reach the original. */
function copyOperation(one: SceneOperation): SceneOperation {
  const copy = new (one.constructor as SceneOperationClass)({ ...one, enable: !one.disable })
  copy.copyValue(one)
  return Object.assign(copy, { value: toPlain(one.value), args: toPlain(one.args), result: one.result })
}
/** The user's choices as text, to tell whether they have changed. */
const describeChoices = (operations: readonly SceneOperation[]): string =>
  JSON.stringify(operations.map(({ key, value, disable, args }) => [key, value, disable, args]))

/** The operations as they were read from the cloud's record. */
interface ReadOperations {
  operations: SceneOperation[]
  /** Their choices as they were read: tells whether the user has changed one since. */
  choices: string
  /** What the device's type could do then: a plug-in may have been loaded since. */
  kinds: string
}

/**
 * A device in a scene, and what it has to do or to report. The device is looked up each time, as a reload of the home makes new
 * records. Its operations come from the cloud's record until the user chooses others.
 */
abstract class SceneDevice {
  /** Operations that the user has set in a picker. */
  @observableRef private accessor chosen: SceneOperation[] | undefined
  /** Operations read from the cloud's record. */
  private read?: ReadOperations
  /** The device that a picker has handed over: the phone may not know it otherwise. */
  private readonly given: Thing | undefined

  constructor(
    { device, operations }: Partial<SceneDeviceInfo> = {},
    protected readonly server?: Params,
  ) {
    this.given = device
    this.chosen = operations
  }
  /** Copies this record, for a copy of the scene. */
  copy(): this {
    const Record = this.constructor as new (info: Partial<SceneDeviceInfo>, server?: Params) => this
    const operations = this.isChanged ? this.operations.map(copyOperation) : undefined
    return new Record({ device: this.given, operations }, this.server)
  }
  /** The cloud's field with the id of the device or group. */
  protected get idKey(): 'deviceid' | 'groupId' {
    return 'deviceid'
  }
  getId(): string {
    return this.server?.[this.idKey] ?? this.given?.[this.idKey] ?? ''
  }

  get device(): Thing | undefined {
    return sceneWorld.findThing(this.getId()) ?? this.given
  }
  get operations(): SceneOperation[] {
    const { device } = this
    const operations = this.chosen ?? this.readOnce(device)
    // the home may have been reloaded since
    if (device) for (const one of operations) one.device = device
    return operations
  }
  set operations(operations: SceneOperation[]) {
    this.chosen = operations
  }
  /** Reads the cloud's record; again only after the device's type has gained operations. */
  private readOnce(device?: Thing): SceneOperation[] {
    const { server, read } = this
    if (!device || !server) return read?.operations ?? []
    const kinds = Object.keys(this.getClasses(device) ?? {}).join()
    if (read?.kinds === kinds) return read.operations
    const operations = this.tryToRead(device, server)
    this.read = { operations, choices: describeChoices(operations), kinds }
    return operations
  }
  private tryToRead(device: Thing, server: Params): SceneOperation[] {
    try {
      return this.readOperations(device, server)
    } catch (error) {
      LogUtil.error('SceneDevice ', 'cannot be read ', device.uiid, ' ', (error as Error)?.message)
      return []
    }
  }
  private get isChanged(): boolean {
    return Boolean(this.chosen) || (!!this.read && describeChoices(this.read.operations) !== this.read.choices)
  }
  /** The operations that the device's type offers here: what it can report, or what it can do. */
  protected abstract getClasses(device: Thing): Classes | undefined
  protected abstract readOperations(device: Thing, server: Params): SceneOperation[]
  protected abstract writeOperations(operations: SceneOperation[]): Params

  /** The id by which to read the device from the cloud; undefined if it is in the current home. */
  get needRequestDeviceInfo(): { deviceid?: string; groupId?: string } | undefined {
    return sceneWorld.isHere(this.getId()) ? undefined : { [this.idKey]: this.getId() }
  }
  get isNotSupportedDevice(): boolean {
    return this.device?.template === DeviceTemplateRegistry.getUnSupport()
  }
  /** Whether this record is about the thing. */
  isAbout(thing: Pick<Thing, 'deviceid' | 'groupId'>): boolean {
    return this.getId() === thing[this.idKey]
  }

  /** The record for the cloud: as the cloud sent it, unless the user has changed it. */
  getServerData(): Params {
    if (this.server && !this.isChanged) return this.server
    return { [this.idKey]: this.getId(), ...this.writeOperations(this.operations) }
  }
  verify(): Verified {
    return this.operations.map((one) => one.verify()).find(({ error }) => error !== VERIFY_CODE.SUCCESS) ?? verified
  }
  getOperationTitle(): string {
    const id = this.getId()
    const isGone = isLost(id) && !sceneWorld.isOthers(id)
    return this.device?.name ?? I18n.t(isGone ? 'SCENE_DEVICE_LOST' : 'SCENE_DEVICE_ELSEWHERE')
  }
  getOperationDesc(): string {
    const texts = this.operations.filter(({ disable }) => !disable).map((one) => one.getDesc())
    return texts.filter(Boolean).join(', ')
  }
  getOperationIcon(): ScenePicture {
    return getThingIcon(this.device)
  }
  getTaskSubtitle(): string {
    return this.device ? sceneWorld.getRoomName(this.device) : ''
  }
  toJson(): Params {
    const { operations, isNotSupportedDevice } = this
    return { [this.idKey]: this.getId(), operations: operations.map((one) => one.toJson()), isNotSupportedDevice }
  }
}

/** The devices of these records; for a group, its members. */
export const listDevices = (records: readonly (SceneDevice | null | undefined)[]): Thing[] =>
  records
    .flatMap((record) => record?.device ?? [])
    .flatMap((thing) => (thing instanceof GroupEntity ? thing.deviceList : thing))

/** Reads the operations of all classes. A class under several keys may read the same one twice: it counts once. */
function readAll(classes: Classes = {}, read: (type: SceneOperationClass, key: string, index: number) => unknown) {
  const found: SceneOperation[] = []
  Object.entries(classes).forEach(([key, type], index) => {
    for (const one of read(type, key, index) as SceneOperation[])
      if (!found.some((other) => other.key === one.key)) found.push(one)
  })
  return found
}

/** What a device reports when it starts a scene. */
export class SceneDeviceTriggerInfo extends SceneDevice {
  static createFromServerData(info: Params): SceneDeviceTriggerInfo {
    return new this({}, info)
  }
  protected getClasses({ sceneTemplate }: Thing): Classes | undefined {
    return sceneTemplate?.conditionOperations as Classes | undefined
  }
  protected readOperations(device: Thing, { expression }: Params): SceneOperation[] {
    const classes = this.getClasses(device)
    return readAll(classes, (type, key, index) => type.createWithString(expression, device, key, classes, index))
  }
  protected writeOperations(operations: SceneOperation[]): Params {
    const terms = operations.map((one) => one.getServerStr()).filter(Boolean)
    return { expression: terms.join('&&') }
  }
}

/** What a device has to do in a scene. */
export class SceneDeviceTask extends SceneDevice {
  static createFromServerData(info: Params): SceneDeviceTask {
    return new this({}, info)
  }
  protected getClasses({ sceneTemplate }: Thing): Classes | undefined {
    return sceneTemplate?.taskOperations as Classes | undefined
  }
  protected readOperations(device: Thing, { params = {} }: Params): SceneOperation[] {
    return readAll(this.getClasses(device), (type, key) => type.createWithObject(params, device, key))
  }
  protected writeOperations(operations: SceneOperation[]): Params {
    return { params: Object.assign({}, ...operations.flatMap((one) => [one.getRest?.(), one.getServerParams()])) }
  }
  /** Whether the device has done everything, in the log of a scene's run. No page uses it. */
  isSuccess(): boolean {
    return this.operations.every(({ result }) => result === 'success')
  }
}

/** What a group of devices has to do in a scene. */
export class SceneDeviceGroupTask extends SceneDeviceTask {
  protected override get idKey() {
    return 'groupId' as const
  }
}

/** An action of a device that only the phone reaches. The app sends it, not the cloud. */
export class SceneLocalDeviceTask extends SceneDeviceTask {
  getSendParams(): { deviceid: string; params: Params } {
    const { operations, server } = this
    const params = Object.assign({}, ...operations.map((one) => one.getSendOperationParams()))
    // A type without operations of its own gets what the scene has stored.
    return { deviceid: this.getId(), params: operations.length ? params : (server?.['params'] ?? {}) }
  }
  /** What the phone's voice shortcut has to do for this action. */
  getSiriObj(): Params[] {
    const { protocol } = this.device ?? {}
    const whole: Params | undefined = protocol?.getSiriObj?.(this.getServerData()['params'])
    return whole ? [whole] : this.operations.flatMap((one) => one.getSiriObj?.() ?? [])
  }
}

/** All operations that a device offers, with the values of those that were chosen on a screen of its own. */
export function createOperations(
  device: Thing,
  chosen: readonly SceneOperation[],
  isCondition: boolean,
): SceneOperation[] {
  const { conditionOperations, taskOperations } = device.sceneTemplate ?? {}
  const config = sceneWorld.getInitRules(device, isCondition)
  return Object.entries(((isCondition ? conditionOperations : taskOperations) ?? {}) as Classes).map(([key, Class]) => {
    const operation = new Class({ key, device, config, isCondition })
    const other = chosen.find((one) => one.key === key)
    if (other) operation.copyValue(other)
    else if (chosen.length) operation.disable = true
    return operation
  })
}
