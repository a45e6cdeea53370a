import { observable, observableRef, runInAction } from 'mobx'
import { readWhole } from '../../../../connectivity/http/failure'
import { nameFailure } from '../../../../core/errors/nameFailure'
import { LogUtil } from '../../../../core/log/LogUtil'
import { isRecord, readNumber, toList, toNumber, toRecord } from '../../../../core/util/outside'
import { isSame } from '../../../../things/changes/mergeEdits'
import { RangeOperation } from '../../../../things/kits/readings/conditions'
import { toTenths } from '../../../../things/kits/readings/format'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { toCurrent } from '../../../../things/model/useCurrentThing'
import { awaitWholeHome } from '../../../../things/model/wholeHome'
import type { SceneCondition } from '../../../../things/scenes/SceneCondition'
import { SceneConditionTrigger } from '../../../../things/scenes/SceneConditionTrigger'
import { SceneDeviceTask, SceneDeviceTriggerInfo } from '../../../../things/scenes/sceneDevices'
import { SceneEffectiveDateTime } from '../../../../things/scenes/SceneEffectiveDateTime'
import { SceneEntity } from '../../../../things/scenes/SceneEntity'
import { SceneTask } from '../../../../things/scenes/SceneTask'
import { loadSceneTypes } from '../../../../things/templates/later'
import { getPhoneZone } from '../../../../things/scenes/timerInfo'
import type { Params } from '../../../../things/templates/template'
import { DateTimeInfo } from '../../../../things/timers/DateTimeInfo'
import { DeviceSceneHttp, scenePageSize } from './DeviceSceneHttp'
import { findOnParams, type OperationValue, toOffParams } from './operated'
import { findLastMinute } from './planRules'
import { type ControlType, getPlans, TempControlType, type Thermostat, type TriggerType } from './record'

// The cloud keeps the room warm or cool: one scene switches on what heats or cools, another one switches it off. There is
// such a pair for the target by hand, and one for each plan.

/** All that is needed to create a pair of scenes. */
export interface SourceInfo {
  /** The sensor. */
  deviceid: string
  name: string
  /** In °C; undefined before the first was set. */
  targetTemp?: number
  precision: number
  type: ControlType
  /** The params that switch on each device. */
  operationValue?: unknown
}
/** What a scene belongs to: a thermostat, and perhaps one of its plans. */
export interface Association {
  id: string
  sourceInfo: SourceInfo
  triggerType: TriggerType
  planId?: string
  planTargetTemp?: number
  /** The scene switches the devices on; the other one of the pair switches them off. */
  isOnScene: boolean
}
/** A scene as the cloud stores it. */
export interface ServerScene extends Params {
  id: string
}

/** The thermostat and the plan to which a scene belongs. */
export const getAssociation = (scene: ServerScene): Partial<Association> =>
  toRecord(scene?.['associatedDevice']?.params)
/** The scenes of one thermostat. */
export const getCurrentServeSceneListById = (id: string, scenes: readonly ServerScene[]): ServerScene[] =>
  scenes.filter((scene) => getAssociation(scene).id === id)
/**
 * The params that switch on each device of a thermostat. They are read from the actions of its scene, as other clients
 * store them nowhere else.
 */
export function getOperationValue(id: string, scenes: readonly ServerScene[]): OperationValue[] | undefined {
  const starts = getCurrentServeSceneListById(id, scenes).find((scene) => getAssociation(scene).isOnScene)
  const actions = toList<Params>(starts?.['operations']).flatMap((one) => one?.['deviceInfo'] ?? [])
  return starts && actions.map(({ deviceid, params: value }) => ({ deviceid, value }))
}

/** Turns numbers that other clients have written as text into numbers. */
function readAssociation(params: Params): Params {
  const { targetTemp, precision, ...source } = toRecord(params['sourceInfo'])
  const [target, ofPlan] = [targetTemp, params['planTargetTemp']].map(readNumber)
  return {
    ...params,
    sourceInfo: { ...source, ...(target !== undefined && { targetTemp: target }), precision: toNumber(precision) },
    ...(ofPlan !== undefined && { planTargetTemp: ofPlan }),
  }
}
/** Creates scene objects from scenes of the cloud. */
export const serveSceneToSceneInstance = (scenes: readonly ServerScene[]): SceneEntity[] =>
  scenes.map((one) => {
    const scene = SceneEntity.createFromServerData(one)
    const { deviceid, params } = scene.associatedDevice!
    scene.setAssociatedDevice(deviceid, readAssociation(params))
    return scene
  })

/** The scenes of a panel's thermostats, as last read from the cloud. */
class PanelScenes {
  @observableRef accessor list: readonly ServerScene[] | undefined = undefined
  /** The scenes couldn't be read last time. */
  @observable accessor hasFailed = false
  /** Counts the requests, so that a late answer doesn't replace a newer one. */
  reading = 0
}
const known = new WeakMap<object, PanelScenes>()
/** The last known scenes of a panel's thermostats. For observers. */
export function scenesOf(panel: Thing): PanelScenes {
  const { protocol } = toCurrent(panel) // outlives a reload of the home
  if (!known.has(protocol)) known.set(protocol, new PanelScenes())
  return known.get(protocol)!
}

/** Leaves out plans without scenes: they switch nothing. */
export function withWorkingPlans(thermostat: Thermostat, panel: Thing): Thermostat {
  const { list } = scenesOf(panel)
  if (!list) return thermostat
  const working = new Set(getCurrentServeSceneListById(thermostat.id, list).map((one) => getAssociation(one).planId))
  return { ...thermostat, autoPlans: getPlans(thermostat).filter(({ id }) => working.has(id)) }
}

/** Requests all scenes of a panel's thermostats. Throws if a page of the list can't be read. */
export async function readScenes({ deviceid }: Thing): Promise<ServerScene[]> {
  const scenes: ServerScene[] = []
  for (let page = 0, isFull = true; isFull; page++) {
    const reply = await DeviceSceneHttp.getSceneDetailsByDeviceId(deviceid, page)
    const list = toList<ServerScene>(readWhole(reply, (data) => Array.isArray(data.scenes)).scenes)
    scenes.push(...list.filter(isRecord))
    isFull = list.length === scenePageSize // also counts entries that can't be read
  }
  return scenes
}
/**
 * Reads the scenes again, and shows them on all open pages. Returns an empty list after a failure: then
 * `scenesOf(panel).hasFailed` is true.
 */
export async function getTemostatSmartScene(panel: Thing): Promise<readonly ServerScene[]> {
  const own = scenesOf(panel)
  const reading = ++own.reading
  const list = await readScenes(panel).catch((failure: unknown) => {
    LogUtil.warn('TempControlService ', 'scenes ', nameFailure(failure))
    return undefined
  })
  if (reading === own.reading)
    runInAction(() => {
      own.hasFailed = !list
      own.list = list ?? own.list
    })
  return list ?? []
}

const isTemperatureOperation = (Class: unknown): Class is typeof RangeOperation =>
  (Class as { prototype?: unknown }).prototype instanceof RangeOperation &&
  (Class as typeof RangeOperation).rules.quantity === 'temperature'
/**
 * The sensor's scene condition for the temperature. Every device type with `roomAir` needs one, as it is offered as a
 * sensor.
 */
export const findTemperature = ({ sceneTemplate }: Thing) =>
  Object.entries(sceneTemplate?.conditionOperations ?? {}).find(([, Class]) => isTemperatureOperation(Class))

/** Lets the scene also switch off when the hours of its plan are over. */
function endWithWindow(condition: SceneCondition): void {
  const [window] = condition.effectiveDateTimes
  const last = window && findLastMinute(window)
  if (!last) return
  const moment = new DateTimeInfo()
  moment.setDayOfWeekTimeInfo({ ...last, zone: getPhoneZone() })
  const trigger = new SceneConditionTrigger()
  trigger.setTimeCondition(moment)
  condition.addTrigger(trigger)
}

/** Lets a scene start when the room is too cold or too warm. */
export function createSceneCondition(
  scene: SceneEntity,
  sensor: Thing,
  { targetTemp, precision, type }: Pick<SourceInfo, 'targetTemp' | 'precision' | 'type'>,
  isOnScene: boolean,
): void {
  const found = findTemperature(sensor)
  if (!found) throw new Error(`no temperature of ${sensor.uiid}`)
  if (targetTemp === undefined) throw new Error('no target')
  const [key, Class] = found
  const isBelow = isOnScene === (type === TempControlType.TempControlTypeHeat)
  const value = isBelow
    ? { maxValue: toTenths(targetTemp - precision) }
    : { minValue: toTenths(targetTemp + precision) }
  const trigger = new SceneConditionTrigger()
  const operation = new Class({ key, device: sensor, value, isOpenInterval: true })
  trigger.setDeviceCondition(new SceneDeviceTriggerInfo({ device: sensor, operations: [operation] }))
  const condition = scene.condition!
  condition.triggers = []
  condition.addTrigger(trigger)
  if (!isOnScene) endWithWindow(condition)
}
/** Lets a scene switch these devices on, or off. */
export function createSceneOperation(
  scene: SceneEntity,
  devices: readonly Thing[],
  isOnScene: boolean,
  operationValue: unknown,
): void {
  const tasks = devices.map((device) => {
    const params = findOnParams(device.deviceid, operationValue)
    if (!params) throw new Error(`nothing to switch of ${device.uiid}`)
    const task = new SceneTask()
    task.setDeviceTask(
      SceneDeviceTask.createFromServerData({
        deviceid: device.deviceid,
        params: isOnScene ? params : toOffParams(params),
      }),
    )
    return task
  })
  scene.changeTaskList(tasks)
}
export function updateSceneEffectiveTime(scene: SceneEntity, effectiveTime: Params): void {
  scene.condition!.effectiveDateTimes = [SceneEffectiveDateTime.createFromServer(effectiveTime)!]
}

/** Loads the scene operations of these devices, if they are in the home. */
export async function prepareThings(ids: readonly string[]): Promise<void> {
  await loadSceneTypes(ids.flatMap((id) => ThingsStore.findDeviceEntityById(id) ?? []))
}
/**
 * Finds things of the current home and loads their scene operations. Throws while a missing one may not have loaded
 * yet.
 */
export async function findThings(ids: readonly string[]): Promise<(Thing | undefined)[]> {
  const isHere = (id: string) => Boolean(ThingsStore.findDeviceEntityById(id))
  if (!ids.every(isHere) && !(await awaitWholeHome())) throw new Error('the home has come by half')
  await prepareThings(ids)
  return ids.map((id) => ThingsStore.findDeviceEntityById(id))
}
/** Finds a thermostat's sensor. Throws if it isn't in the home. */
export async function findSensor(id: string): Promise<Thing> {
  const [sensor] = await findThings([id])
  if (!sensor) throw new Error('the sensor has left the home')
  return sensor
}

/**
 * Gives a scene the condition for the present sensor and target; a plan's scene has the plan's own target, and keeps its
 * window. Without any target the scene stays as it is.
 */
export async function renewCondition(scene: SceneEntity, { sourceInfo, planTargetTemp, isOnScene }: Association) {
  const targetTemp = planTargetTemp ?? sourceInfo.targetTemp
  if (targetTemp === undefined) return
  createSceneCondition(scene, await findSensor(sourceInfo.deviceid), { ...sourceInfo, targetTemp }, isOnScene)
}

/** What the two scenes for one target are created from. */
interface Pair {
  panel: Thing
  sensor: Thing
  devices: readonly Thing[]
  association: Omit<Association, 'isOnScene'>
  isActive: boolean
  effectiveTime?: Params
}
/** Creates the two scenes for one target. The scene that switches on comes first. */
export const createPair = ({ panel, sensor, devices, association, isActive, effectiveTime }: Pair): SceneEntity[] =>
  [true, false].map((isOnScene) => {
    const { sourceInfo, planTargetTemp = sourceInfo.targetTemp } = association
    const scene = new SceneEntity()
    scene.name = sourceInfo.name
    scene.validity = isActive
    scene.setAssociatedDevice(panel.deviceid, { ...association, isOnScene })
    if (effectiveTime) updateSceneEffectiveTime(scene, effectiveTime)
    createSceneCondition(scene, sensor, { ...sourceInfo, targetTemp: planTargetTemp }, isOnScene)
    createSceneOperation(scene, devices, isOnScene, sourceInfo.operationValue)
    return scene
  })

/** The thermostat, and perhaps the plan, to which scenes belong. */
type SceneOwner = Pick<Association, 'id'> & Partial<Pick<Association, 'planId' | 'triggerType'>>
const belongsTo = (scene: ServerScene, { id, planId, triggerType }: SceneOwner): boolean => {
  const own = getAssociation(scene)
  const isOfKind = triggerType === undefined || own.triggerType === triggerType
  return own.id === id && isOfKind && (planId === undefined || own.planId === planId)
}
/**
 * Deletes the scenes of a thermostat, or only those of one plan. True if none is left, even if there was none or the
 * answer got lost.
 */
export async function removeScenes(panel: Thing, owner: SceneOwner): Promise<boolean> {
  const findSceneIds = async () =>
    (await readScenes(panel)).filter((scene) => belongsTo(scene, owner)).map(({ id }) => id)
  try {
    const ids = await findSceneIds()
    if (ids.length) await DeviceSceneHttp.deleteScene(ids)
    return true
  } catch (failure) {
    LogUtil.warn('TempControlService ', 'delete scenes ', nameFailure(failure))
    return (await findSceneIds().catch(() => undefined))?.length === 0
  }
}
/**
 * Stores a pair of scenes in the cloud. False after a failure: then nothing of the pair is left there. `isFirst` is only
 * passed on to the cloud.
 */
export async function addPair(panel: Thing, pair: readonly SceneEntity[], isFirst?: boolean): Promise<boolean> {
  const isDone = await DeviceSceneHttp.addScene(pair, isFirst).catch(() => false)
  if (!isDone) await removeScenes(panel, pair[0]!.associatedDevice!.params as Association)
  return isDone
}
/** Stores changed scenes in the cloud. True if they are there, even if the answer got lost. */
export async function updateTempServeScene(panel: Thing, scenes: readonly SceneEntity[]): Promise<boolean> {
  if (!scenes.length || (await DeviceSceneHttp.editScene(scenes).catch(() => false))) return true
  const fresh = await readScenes(panel).catch(() => [])
  const now = new Map(serveSceneToSceneInstance(fresh).map((scene) => [scene.id, scene.createUpdateParams()]))
  return scenes.every((scene) => isSame(now.get(scene.id), scene.createUpdateParams()))
}

/** Whether a scene may switch: only while its thermostat is on, and in the mode of the scene. */
export const isActive = ({ enable, triggerType }: Pick<Thermostat, 'enable' | 'triggerType'>, own: TriggerType) =>
  enable && triggerType === own
