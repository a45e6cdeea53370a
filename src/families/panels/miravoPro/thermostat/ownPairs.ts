import { readNumber } from '../../../../core/util/outside'
import { DeviceHelper } from '../../../../things/model/DeviceHelper'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import type { SceneEntity } from '../../../../things/scenes/SceneEntity'
import { DeviceSceneHttp } from './DeviceSceneHttp'
import { transAutoPlanToSceneEffectiveTime } from './planRules'
import { type AutoPlan, getPlans, TempControlTriggerType, type Thermostat } from './record'
import {
  addPair,
  createPair,
  findSensor,
  findThings,
  getAssociation,
  getCurrentServeSceneListById,
  getOperationValue,
  type ServerScene,
  type SourceInfo,
} from './scenePairs'

// A thermostat works by pairs of scenes in the cloud: one turns its devices on, the other off. These functions create the
// pairs of one thermostat from its record.

/**
 * All that is needed to create a thermostat's scenes. Only the present scenes store which channels it switches; the
 * rest comes from its record.
 */
export function getCurrentSourceInfoById(now: Thermostat, scenes: readonly ServerScene[]): SourceInfo {
  const { targetTemp, ...known }: Partial<SourceInfo> = {
    ...getCurrentServeSceneListById(now.id, scenes)
      .map(getAssociation)
      .find(({ sourceInfo }) => sourceInfo)?.sourceInfo,
  }
  const target = now.manualTemplate ?? readNumber(targetTemp)
  return {
    ...known,
    deviceid: now.trigger,
    name: now.name,
    ...(target !== undefined && { targetTemp: target }),
    precision: now.precision,
    type: now.type,
    operationValue: getOperationValue(now.id, scenes) ?? known.operationValue,
  }
}

/** Creates the two scenes of a plan, or of the target set by hand. */
export async function createPairOf(
  panel: Thing,
  now: Thermostat,
  scenes: readonly ServerScene[],
  plan: AutoPlan | undefined,
  isActive: boolean,
): Promise<SceneEntity[]> {
  const { TempControlTypeAuto: auto, TempControlTypeManual: manual } = TempControlTriggerType
  return createPair({
    panel,
    devices: (await findThings(now.operations)).filter((thing) => thing !== undefined),
    sensor: await findSensor(now.trigger),
    association: {
      id: now.id,
      sourceInfo: getCurrentSourceInfoById(now, scenes),
      triggerType: plan ? auto : manual,
      ...(plan && { planId: plan.id, planTargetTemp: plan.temperature }),
    },
    isActive,
    effectiveTime: plan && transAutoPlanToSceneEffectiveTime(plan),
  })
}

/** The scenes of a plan or, without `planId`, of the target set by hand. */
const findPair = (own: readonly ServerScene[], planId?: string): ServerScene[] =>
  own.filter((scene) => (getAssociation(scene).planId || undefined) === planId)
/**
 * Whether the scenes for the target set by hand are missing: the cloud deletes them when their sensor leaves the home.
 */
const lacksPair = (own: readonly ServerScene[]): boolean => findPair(own).length < 2

/** Whether missing scenes can be created again: only if it is known which channels the thermostat switches. */
export const canRestore = (now: Thermostat, scenes: readonly ServerScene[]): boolean =>
  !lacksPair(getCurrentServeSceneListById(now.id, scenes)) ||
  Boolean(getCurrentSourceInfoById(now, scenes).operationValue) ||
  now.operations.every((id) => {
    const device = ThingsStore.findDeviceEntityById(id)
    return !device || DeviceHelper.getOutlets(device).length < 2
  })

/** Creates missing scenes again, inactive ones. True if there were any. Throws if one can't be created. */
export async function restorePairs(panel: Thing, now: Thermostat, own: readonly ServerScene[]): Promise<boolean> {
  if (!lacksPair(own)) return false
  const [sensor, ...devices] = await findThings([now.trigger, ...now.operations])
  if (!sensor || !devices.some(Boolean)) return false
  const hasTarget = getCurrentSourceInfoById(now, own).targetTemp !== undefined // without a target there is no pair for it yet
  for (const plan of [...(hasTarget ? [undefined] : []), ...getPlans(now)]) {
    const rest = findPair(own, plan?.id)
    if (rest.length > 1) continue
    if (rest.length) await DeviceSceneHttp.deleteScene(rest.map(({ id }) => id))
    const pair = await createPairOf(panel, now, own, plan, false)
    if (!(await addPair(panel, pair, plan ? false : undefined))) throw new Error('a lost pair is not back')
  }
  return true
}
