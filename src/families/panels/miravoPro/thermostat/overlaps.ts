import type { SceneEffectiveDateTime } from '../../../../things/scenes/SceneEffectiveDateTime'
import { findOverlap } from '../../switchPanel/periods'
import { readWindow, toHours } from './planRules'
import type { AutoPlan } from './record'

/** Finds a plan for some of the same hours: the scenes of both plans would switch then. */
export const findOverlapped = (window: SceneEffectiveDateTime, plans: readonly AutoPlan[]): AutoPlan | undefined => {
  const others = plans.map((plan) => ({ ...toHours(readWindow(plan)), plan }))
  return findOverlap(toHours(window), others)?.plan
}
