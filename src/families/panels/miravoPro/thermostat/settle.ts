/*
 * Picks up a noted change once the right home is loaded, rereads the panel's record and brings the
 * cloud's scenes in line with it. A thermostat missing from the record loses its scenes; otherwise
 * its noted plans are settled first, then its scenes are rewritten. Work on a panel goes through
 * `oneByOne`. Devices that were watched before and no longer are get turned off last, and only if
 * the scenes are settled.
 */
import { type Due, due } from '../../../../core/due/due'
import { isSame } from '../../../../things/changes/mergeEdits'
import { readParams } from '../../../../things/changes/ofThing'
import { homeStore } from '../../../../things/model/HomeStore'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { SceneStore } from '../../../../things/scenes/SceneStore'
import { type Chosen, oneByOne } from './changes'
import { canRestore, getCurrentSourceInfoById, restorePairs } from './ownPairs'
import { transAutoPlanToSceneEffectiveTime } from './planRules'
import { settlePlan } from './plans'
import { getPlans, getThingTempControlItem, type Thermostat } from './record'
import {
  type Association,
  createSceneOperation,
  findThings,
  getCurrentServeSceneListById,
  getOperationValue,
  isActive,
  readScenes,
  removeScenes,
  renewCondition,
  serveSceneToSceneInstance,
  updateSceneEffectiveTime,
  updateTempServeScene,
} from './scenePairs'
import { stopLate } from './stop'

/** What the scenes are to switch from now on; nothing where they do so already, or somebody else has chosen since. */
async function findChosen(now: Thermostat, switched: readonly string[], chosen?: Chosen) {
  const { operations: operated } = now
  // Order and repeats don't count: operations b, a match scene actions for a, b, b, so the actions
  // stay as they are.
  const isSwitched = isSame(operated.toSorted(), [...new Set(switched)].toSorted())
  if (isSwitched || !chosen || !isSame(operated, chosen.operations)) return undefined
  const devices = (await findThings(operated)).filter((thing) => thing !== undefined)
  return { devices, operationValue: chosen.operationValue }
}

/** The scenes become what the record says. True when they are. */
async function renewScenes(panel: Thing, now: Thermostat, { plans, chosen }: Due<'thermostat'>['detail']) {
  const read = async () => getCurrentServeSceneListById(now.id, await readScenes(panel))
  let own = await read()
  // Restored pairs exist only in the cloud so far, so the list is read again before anything is
  // derived from it.
  if (now.enable && canRestore(now, own) && (await restorePairs(panel, now, own))) own = await read()
  const switches = await findChosen(
    now,
    (getOperationValue(now.id, own) ?? []).flatMap(({ deviceid }) => deviceid ?? []),
    chosen,
  )
  const scenes = serveSceneToSceneInstance(own)
  for (const scene of scenes) {
    const association = scene.associatedDevice!.params as Association
    const plan = getPlans(now).find(({ id }) => id === association.planId)
    scene.name = now.name
    association.sourceInfo = {
      ...getCurrentSourceInfoById(now, own),
      ...(switches && { operationValue: switches.operationValue }),
    }
    if (plan) association.planTargetTemp = plan.temperature
    // Has to precede `renewCondition`: the scene that switches off takes an extra trigger from the
    // end of this window, and would otherwise keep the old end.
    if (plan && plans.includes(plan.id)) updateSceneEffectiveTime(scene, transAutoPlanToSceneEffectiveTime(plan))
    // `findSensor` throws for a sensor that isn't in the home. Skipping it leaves the old
    // condition, while name, actions and validity are still renewed.
    if (ThingsStore.findDeviceEntityById(now.trigger)) await renewCondition(scene, association)
    if (switches) createSceneOperation(scene, switches.devices, association.isOnScene, switches.operationValue)
    scene.validity = isActive(now, association.triggerType)
  }
  return updateTempServeScene(panel, scenes)
}

async function settle(panel: Thing, id: string, detail: Due<'thermostat'>['detail']): Promise<boolean> {
  const isThere = () => Boolean(getThingTempControlItem(id, panel))
  if (!isThere()) {
    if (!(await removeScenes(panel, { id }))) return false
    void SceneStore.updateSceneListWithTemp(panel)
    return true
  }
  for (const planId of detail.plans) if (!(await settlePlan(panel, id, planId))) return false
  // Read again, as the record may have changed while the plans were being settled.
  const now = getThingTempControlItem(id, panel)
  return !now || renewScenes(panel, now, detail)
}

/**
 * Changes of thermostats that were cut off between panel and cloud are brought to their end, from what the panel keeps by
 * then: another phone may have changed its mind. Answers how to stop.
 */
export const settleThermostats = (): (() => void) =>
  due.follow('thermostat', {
    // A panel that hasn't loaded yet would look deleted in `finish`, which would then report the
    // change as done.
    canFinish: ({ detail }) => homeStore.currentHome.id === detail.home && ThingsStore.isWhole,
    async finish({ id, detail, at }) {
      const panel = ThingsStore.findDeviceEntityById(detail.panel)
      if (!panel) return true // its scenes have gone with it
      await readParams(panel, ['temp_control'])
      const { end, afterwards } = await oneByOne(panel, () => settle(panel, id, detail))
      await afterwards
      // `watched` was noted as entries, from which the map is rebuilt. `at` lets later use of a
      // device be told apart.
      return end === true && stopLate(panel, new Map(detail.watched), at)
    },
  })
