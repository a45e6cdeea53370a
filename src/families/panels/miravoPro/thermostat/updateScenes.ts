import { nameFailure } from '../../../../core/errors/nameFailure'
import { LogUtil } from '../../../../core/log/LogUtil'
import { isSame } from '../../../../things/changes/mergeEdits'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { SceneStore } from '../../../../things/scenes/SceneStore'
import type { OperationValue } from './operated'
import { canRestore, createPairOf, getCurrentSourceInfoById, restorePairs } from './ownPairs'
import { transAutoPlanToSceneEffectiveTime } from './planRules'
import { getPlans, getThingTempControlItem, TempControlTriggerType, type Thermostat } from './record'
import {
  addPair,
  type Association,
  createSceneOperation,
  findThings,
  getAssociation,
  getCurrentServeSceneListById,
  isActive,
  readScenes,
  removeScenes,
  renewCondition,
  type ServerScene,
  serveSceneToSceneInstance,
  updateSceneEffectiveTime,
  updateTempServeScene,
} from './scenePairs'

const { TempControlTypeAuto: auto } = TempControlTriggerType

/** The devices that the user has chosen for a thermostat, and what switches each of them on. */
export interface SwitchedDevices {
  operations: readonly string[]
  operationValue: readonly OperationValue[] | null
}
/** The parts of a change that can't be read from the record. */
export interface Changed {
  /** Plans that were added, changed or deleted. */
  plans: readonly string[]
  chosen?: SwitchedDevices | undefined
  /** The thermostat is turned off or deleted. */
  turnsOff?: boolean
}

/** Adds the scenes of a new plan, and deletes those of a plan that is gone. */
async function updatePlanScenes(panel: Thing, now: Thermostat, planId: string): Promise<boolean> {
  const plan = getPlans(now).find(({ id }) => id === planId)
  const scenes = await readScenes(panel)
  const isOfPlan = (scene: ServerScene) => getAssociation(scene).planId === planId
  const pair = getCurrentServeSceneListById(now.id, scenes).filter(isOfPlan)
  if (plan && pair.length > 1) return true
  if (pair.length && !(await removeScenes(panel, { id: now.id, planId }))) return false
  return !plan || addPair(panel, await createPairOf(panel, now, scenes, plan, isActive(now, auto)), false)
}

/** Gives the scenes the name, target, sensor, devices and state of the record. */
async function renewScenes(panel: Thing, now: Thermostat, { plans, chosen }: Changed): Promise<boolean> {
  const readOwnScenes = async () => getCurrentServeSceneListById(now.id, await readScenes(panel))
  let own = await readOwnScenes()
  // a thermostat that is off needs no scenes, but only they store which channels the user has chosen
  if ((now.enable || chosen) && (chosen || canRestore(now, own)) && (await restorePairs(panel, now, own)))
    own = await readOwnScenes()
  const isChosen = chosen && isSame(now.operations, chosen.operations) // else another phone has chosen others since
  const devices = isChosen ? (await findThings(now.operations)).filter((thing) => thing !== undefined) : []
  const scenes = serveSceneToSceneInstance(own)
  for (const scene of scenes) {
    const association = scene.associatedDevice!.params as Association
    const plan = getPlans(now).find(({ id }) => id === association.planId)
    const { targetTemp } = association.sourceInfo
    scene.name = now.name
    association.sourceInfo = {
      ...getCurrentSourceInfoById(now, own),
      ...(association.planId && targetTemp !== undefined && { targetTemp }),
      ...(isChosen && { operationValue: chosen.operationValue }),
    }
    if (plan) association.planTargetTemp = plan.temperature
    if (plan && plans.includes(plan.id)) updateSceneEffectiveTime(scene, transAutoPlanToSceneEffectiveTime(plan))
    if (ThingsStore.findDeviceEntityById(now.trigger)) await renewCondition(scene, association)
    if (isChosen) createSceneOperation(scene, devices, association.isOnScene, chosen.operationValue)
    scene.validity = isActive(now, association.triggerType)
  }
  return updateTempServeScene(panel, scenes)
}

/** Updates the scenes of a thermostat, or deletes them if the thermostat was deleted. */
async function updateOrDeleteScenes(panel: Thing, id: string, changed: Changed): Promise<boolean> {
  const now = getThingTempControlItem(id, panel)
  if (!now) {
    if (!(await removeScenes(panel, { id }))) return false
    void SceneStore.updateSceneListWithTemp(panel)
    return true
  }
  for (const planId of changed.plans) if (!(await updatePlanScenes(panel, now, planId))) return false
  return renewScenes(panel, now, changed)
}

/** Updates the thermostat's scenes in the cloud to match the panel's record. True if they do. */
export const updateScenes = (panel: Thing, id: string, changed: Changed): Promise<boolean> =>
  updateOrDeleteScenes(panel, id, changed).catch((failure: unknown) => {
    LogUtil.warn('TempControlService ', 'scenes ', nameFailure(failure))
    return false
  })
