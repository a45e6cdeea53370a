import { toList } from '../../../../core/util/outside'
import type { Thing } from '../../../../things/model/Thing'
import { type Code, editThermostat, Failed, Gone, NoOperateDevcie, oneByOne, Success, writeRecords } from './changes'
import { readPlan, transAutoPlanToSceneEffectiveTime } from './planRules'
import {
  type AutoPlan,
  getOperated,
  getPlans,
  getThingTempControlItem,
  mostPlans,
  TempControlTriggerType,
  type Thermostat,
} from './record'
import {
  addPair,
  createPair,
  findSensor,
  findThings,
  getAssociation,
  getCurrentServeSceneListById,
  getOperationValue,
  isActive,
  readScenes,
  removeScenes,
  renewCondition,
  type ServerScene,
  type SourceInfo,
  updateSceneEffectiveTime,
} from './scenePairs'

const { TempControlTypeAuto: auto } = TempControlTriggerType
const tries = 3

/** The plans that really switch, as their scenes tell them. */
export function getAutoPlanById(id: string, scenes: readonly ServerScene[]): AutoPlan[] {
  const plans = new Map<string, AutoPlan>()
  for (const scene of getCurrentServeSceneListById(id, scenes)) {
    const { planId, planTargetTemp, triggerType } = getAssociation(scene)
    if (planId && planTargetTemp && triggerType === auto && !plans.has(planId))
      plans.set(planId, readPlan(planId, planTargetTemp, scene['optRanges']?.[0]))
  }
  return [...plans.values()]
}

/** What the thermostat's scenes were made from. The record says the same, but for what its devices do. */
export const getCurrentSourceInfoById = (now: Thermostat, scenes: readonly ServerScene[]): SourceInfo => ({
  ...getCurrentServeSceneListById(now.id, scenes)
    .map(getAssociation)
    .find(({ sourceInfo }) => sourceInfo)?.sourceInfo,
  deviceid: now.trigger,
  name: now.name,
  targetTemp: now.manualTemplate,
  precision: now.precision,
  type: now.type,
  operationValue: getOperationValue(now.id, scenes),
})

const withPlans =
  (id: string, change: (plans: readonly AutoPlan[]) => AutoPlan[]) =>
  (fresh: readonly Thermostat[]): readonly Thermostat[] =>
    fresh.map((one) => (one?.id === id ? { ...one, autoPlans: change(toList(one.autoPlans)) } : one))
const isOfPlan = (planId: string) => (scene: ServerScene) => getAssociation(scene).planId === planId
const without = (planId: string) => (plans: readonly AutoPlan[]) => plans.filter((plan) => plan?.id !== planId)

/** Adds it to the record and gives it scenes of its own, both from how things are at this moment. */
export const addAutoPlan = (id: string, plan: AutoPlan, panel: Thing): Promise<Code> =>
  oneByOne(panel, async () => {
    const scenes = await readScenes(panel)
    const known = getThingTempControlItem(id, panel)
    if (!known) return Gone
    if ((await findThings(getOperated(known))).includes(undefined)) return NoOperateDevcie
    const add = (plans: readonly AutoPlan[]) =>
      plans.length < mostPlans ? [...without(plan.id)(plans), plan] : [...plans]
    if (!(await writeRecords(panel, withPlans(id, add), tries))) return Failed
    const now = getThingTempControlItem(id, panel)
    if (!now) return Gone
    if (!getPlans(now).some((one) => one.id === plan.id)) return Failed
    // saved a second time, as somebody didn't wait for the first
    if (getCurrentServeSceneListById(id, scenes).some(isOfPlan(plan.id)))
      if (!(await removeScenes(panel, { id, planId: plan.id }))) return Failed
    const make = async () => {
      const devices = (await findThings(getOperated(now))).filter((thing) => thing !== undefined)
      const pair = createPair({
        panel,
        devices,
        sensor: await findSensor(now.trigger),
        association: {
          id,
          sourceInfo: getCurrentSourceInfoById(now, scenes),
          triggerType: auto,
          planId: plan.id,
          planTargetTemp: plan.temperature,
        },
        isActive: isActive(now, auto),
        effectiveTime: transAutoPlanToSceneEffectiveTime(plan),
      })
      return addPair(panel, pair, false)
    }
    if (await make().catch(() => false)) return Success
    await writeRecords(panel, withPlans(id, without(plan.id)), tries) // no page could show it, or delete it
    return Failed
  })

/** `edits` is what was touched; all else of the plan stays as others have left it. */
export function editAutoPlan(id: string, edits: Partial<AutoPlan> & Pick<AutoPlan, 'id'>, panel: Thing): Promise<Code> {
  let plan: AutoPlan
  return editThermostat(panel, id, {
    change(now) {
      const fresh = getPlans(now).find((one) => one.id === edits.id)
      if (!fresh) return undefined
      plan = { ...fresh, ...edits }
      return { ...now, autoPlans: now.autoPlans!.map((one) => (one?.id === edits.id ? plan : one)) }
    },
    concerns: ({ planId }) => planId === edits.id,
    async follow(scene, own) {
      own.planTargetTemp = own.sourceInfo.targetTemp = plan.temperature
      updateSceneEffectiveTime(scene, transAutoPlanToSceneEffectiveTime(plan))
      await renewCondition(scene, own)
    },
  })
}

export const deleteAutoPlan = (id: string, planId: string, panel: Thing): Promise<Code> =>
  oneByOne(panel, async () => {
    const before = getThingTempControlItem(id, panel)
    if (!(await writeRecords(panel, withPlans(id, without(planId))))) return Failed
    if (await removeScenes(panel, { id, planId })) return Success
    const plan = before && getPlans(before).find((one) => one.id === planId)
    if (plan)
      await writeRecords(
        panel,
        withPlans(id, (plans) => [...without(planId)(plans), plan]),
        tries,
      )
    return Failed
  })
