import type { SceneEffectiveDateTime } from '../../../../things/scenes/SceneEffectiveDateTime'
import { type Clocked, findOverlap } from '../../switchPanel/periods'
import { readWindow } from './planRules'
import type { AutoPlan } from './record'

const toHours = (window: SceneEffectiveDateTime): Clocked => ({
  week: [...window.weeks],
  allDay: window.type === 'any',
  from: window.getStartTimeStr(),
  to: window.getEndTimeStr(),
})
/** Another plan that wants its temperature at the same time: the scenes of both would switch. */
export const findOverlapped = (window: SceneEffectiveDateTime, plans: readonly AutoPlan[]): AutoPlan | undefined => {
  const others = plans.map((plan) => ({ ...toHours(readWindow(plan)), plan }))
  return findOverlap(toHours(window), others)?.plan
}
