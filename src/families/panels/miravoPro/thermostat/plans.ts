import { toList } from '../../../../core/util/outside'
import type { Thing } from '../../../../things/model/Thing'
import type { Unread } from '../../../../things/protocol/PROTOCOL'
import { type Code, editThermostat, Full, NoOperateDevcie, refuseWithoutSensor } from './changes'
import { readPlan } from './planRules'
import { type AutoPlan, isEntry, maxPlans, readPlanEntry, TempControlTriggerType } from './record'
import { findThings, getAssociation, getCurrentServeSceneListById, type ServerScene } from './scenePairs'

const { TempControlTypeAuto: auto } = TempControlTriggerType

/** The thermostat's plans, read from its scenes: plans without scenes switch nothing. */
export function getAutoPlanById(id: string, scenes: readonly ServerScene[]): AutoPlan[] {
  const plans = new Map<string, AutoPlan>()
  for (const scene of getCurrentServeSceneListById(id, scenes)) {
    const { planId, planTargetTemp, triggerType } = getAssociation(scene)
    if (planId && planTargetTemp && triggerType === auto && !plans.has(planId))
      plans.set(planId, readPlan(planId, planTargetTemp, scene['optRanges']?.[0]))
  }
  return [...plans.values()]
}

/** Turns a change of the plans into a change of the thermostat's record. */
const changesPlans =
  (change: (plans: readonly unknown[]) => unknown[]) =>
  (now: Unread): Unread => ({ ...now, autoPlans: change(toList(now['autoPlans'])) })
const withoutPlan = (planId: string) => (plans: readonly unknown[]) => plans.filter((plan) => !isEntry(plan, planId))

/** Adds a plan. If the user saves it again after a lost answer, it is still one plan. */
export const addAutoPlan = (id: string, plan: AutoPlan, panel: Thing): Promise<Code> =>
  editThermostat(panel, id, {
    plans: [plan.id],
    async refuse(now, scenes) {
      if ((await findThings(now.operations)).includes(undefined)) return NoOperateDevcie
      // plans in the record alone switch nothing, and no page could delete them to make room
      const others = getAutoPlanById(id, scenes).filter((one) => one.id !== plan.id)
      return others.length < maxPlans ? refuseWithoutSensor(now) : Full
    },
    change: changesPlans((plans) => [...withoutPlan(plan.id)(plans), plan]),
  })

/** Changes a plan. `edits` contains only what the user has changed, so that changes by other phones stay. */
export const editAutoPlan = (
  id: string,
  edits: Partial<AutoPlan> & Pick<AutoPlan, 'id'>,
  panel: Thing,
): Promise<Code> =>
  editThermostat(panel, id, {
    plans: [edits.id],
    refuse: refuseWithoutSensor,
    change(now) {
      const isThere = toList<unknown>(now['autoPlans']).some(
        (one) => isEntry(one, edits.id) && readPlanEntry({ ...one, ...edits }),
      )
      return isThere
        ? changesPlans((plans) => plans.map((one) => (isEntry(one, edits.id) ? { ...one, ...edits } : one)))(now)
        : undefined
    },
  })

export const deleteAutoPlan = (id: string, planId: string, panel: Thing): Promise<Code> =>
  editThermostat(panel, id, { plans: [planId], change: changesPlans(withoutPlan(planId)) })
