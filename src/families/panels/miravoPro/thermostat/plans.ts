import { toList } from '../../../../core/util/outside'
import type { Thing } from '../../../../things/model/Thing'
import {
  askPanel,
  type Code,
  editThermostat,
  Failed,
  Full,
  Gone,
  NoOperateDevcie,
  NoSensor,
  inBoth,
  Success,
  writeRecords,
} from './changes'
import { createPairOf } from './ownPairs'
import { readPlan, transAutoPlanToSceneEffectiveTime } from './planRules'
import {
  type AutoPlan,
  getPlans,
  getThingTempControlItem,
  isEntry,
  mostPlans,
  readPlanEntry,
  TempControlTriggerType,
} from './record'
import {
  addPair,
  findThings,
  getAssociation,
  getCurrentServeSceneListById,
  isActive,
  readScenes,
  removeScenes,
  renewCondition,
  type ServerScene,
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

const withPlans =
  (id: string, change: (plans: readonly unknown[]) => unknown[]) =>
  (fresh: readonly unknown[]): readonly unknown[] =>
    fresh.map((one) => (isEntry(one, id) ? { ...one, autoPlans: change(toList(one['autoPlans'])) } : one))
const isOfPlan = (planId: string) => (scene: ServerScene) => getAssociation(scene).planId === planId
const without = (planId: string) => (plans: readonly unknown[]) => plans.filter((plan) => !isEntry(plan, planId))

/** Adds it to the record and gives it scenes of its own, both from how things are at this moment. */
export const addAutoPlan = (id: string, plan: AutoPlan, panel: Thing): Promise<Code> =>
  inBoth(panel, { id, planId: plan.id }, async () => {
    const scenes = await readScenes(panel)
    const known = getThingTempControlItem(id, panel)
    if (!known) return Gone
    const [sensor, ...operated] = await findThings([known.trigger, ...known.operations])
    if (operated.includes(undefined)) return NoOperateDevcie
    if (!sensor) return NoSensor
    // those in the record alone switch nothing, and nobody could delete them to make room
    const others = getAutoPlanById(id, scenes).filter((one) => one.id !== plan.id)
    if (others.length >= mostPlans) return Full
    const add = (plans: readonly unknown[]) => [...without(plan.id)(plans), plan]
    const answer = await askPanel(panel, withPlans(id, add), tries)
    if (answer !== Success) return answer
    const now = getThingTempControlItem(id, panel)
    if (!now) return Gone
    // saved a second time, as somebody didn't wait for the first
    if (getCurrentServeSceneListById(id, scenes).some(isOfPlan(plan.id)))
      if (!(await removeScenes(panel, { id, planId: plan.id }))) return Failed
    const make = async () => addPair(panel, await createPairOf(panel, now, scenes, plan, isActive(now, auto)), false)
    if (await make().catch(() => false)) return Success
    await writeRecords(panel, withPlans(id, without(plan.id)), tries) // no page could show it, or delete it
    return Failed
  })

/** `edits` is what was touched; all else of the plan stays as others have left it. */
export function editAutoPlan(id: string, edits: Partial<AutoPlan> & Pick<AutoPlan, 'id'>, panel: Thing): Promise<Code> {
  let plan: AutoPlan
  return editThermostat(panel, id, {
    change(now) {
      const known = toList<unknown>(now['autoPlans'])
      const edited = known.map((one) => (isEntry(one, edits.id) ? { ...one, ...edits } : one))
      const fresh = edited.map(readPlanEntry).find((one) => one?.id === edits.id)
      if (!fresh) return undefined
      plan = fresh
      return { ...now, autoPlans: edited }
    },
    concerns: ({ planId }) => planId === edits.id,
    planId: edits.id,
    measures: true,
    async follow(scene, own) {
      own.planTargetTemp = own.sourceInfo.targetTemp = plan.temperature
      updateSceneEffectiveTime(scene, transAutoPlanToSceneEffectiveTime(plan))
      await renewCondition(scene, own)
    },
  })
}

export const deleteAutoPlan = (id: string, planId: string, panel: Thing): Promise<Code> =>
  inBoth(panel, { id, planId }, async () => {
    const before = getThingTempControlItem(id, panel)
    const answer = await askPanel(panel, withPlans(id, without(planId)))
    if (answer !== Success) return answer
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

/** What was begun with a plan, and not ended: what the record says is so, if it can be. */
export async function settlePlan(panel: Thing, id: string, planId: string): Promise<boolean> {
  const now = getThingTempControlItem(id, panel)
  const plan = now && getPlans(now).find((one) => one.id === planId)
  const scenes = await readScenes(panel)
  const pair = getCurrentServeSceneListById(id, scenes).filter(isOfPlan(planId))
  if (plan && pair.length > 1) return true
  if (pair.length && !(await removeScenes(panel, { id, planId }))) return false
  if (!plan) return true
  const make = async () => addPair(panel, await createPairOf(panel, now, scenes, plan, isActive(now, auto)), false)
  return (await make().catch(() => false)) || writeRecords(panel, withPlans(id, without(planId)))
}
