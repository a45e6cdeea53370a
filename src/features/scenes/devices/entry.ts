import type { Thing } from '../../../things/model/Thing'
import { type SceneOperation, VERIFY_CODE } from '../../../things/scenes/sceneContract'
import {
  createOperations,
  SceneDeviceGroupTask,
  type SceneDeviceInfo,
  SceneDeviceTask,
  SceneDeviceTriggerInfo,
} from '../../../things/scenes/sceneDevices'
import type { Params } from '../../../things/templates/template'
import { verifySceneRequiredOneFunctions } from '../../../things/plugins/functions/DynamicDeviceFunctions'

/**
 * What a device can do in a scene, as the page begins: a new entry as its type has it, an edited one with what it holds and
 * all else switched off.
 */
export function beginOperations(
  device: Thing,
  isCondition: boolean,
  held?: readonly SceneOperation[],
): SceneOperation[] {
  const operations = createOperations(device, held ?? [], isCondition)
  if (held) for (const one of operations) if (!held.some(({ key }) => key === one.key)) one.disable = true
  for (const one of operations) one.begin?.(operations, isCondition ? 'funcsForSceneCondition' : 'funcsForSceneTask')
  return operations
}

/** What an operation says; nothing for one that is off or has nothing to say. */
const saysSomething = (one: SceneOperation, isCondition: boolean): boolean =>
  !one.disable &&
  (isCondition
    ? Boolean(one.getServerStr())
    : Object.values(one.getServerParams()).some((value) => value !== undefined))

/** Why the choice can't be saved: a family's own words, or a code. */
export function refuseEntry(device: Thing, operations: readonly SceneOperation[], isCondition: boolean) {
  const chosen = operations.filter(({ disable }) => !disable)
  const refused = chosen.map((one) => one.verify()).find(({ error }) => error !== VERIFY_CODE.SUCCESS)
  if (refused) return refused
  const isWhole = chosen.every((one) => verifySceneRequiredOneFunctions(device, isCondition, one, operations))
  return isWhole && chosen.some((one) => saysSomething(one, isCondition))
    ? undefined
    : { error: VERIFY_CODE.SINGLE_SWITCH_IS_NULL }
}

/**
 * A record of its own: the one that was edited stays as it is until the scene takes this in its place. It reads what was
 * chosen as the cloud will give it back, so that the editor shows nothing else than the list will.
 */
export function createEntry(device: Thing, all: readonly SceneOperation[], isCondition: boolean) {
  const operations = all.filter(({ disable }) => !disable)
  const build = <R extends { getServerData(): Params }>(
    Record: new (info: Partial<SceneDeviceInfo>, server?: Params) => R,
  ) => new Record({ device }, new Record({ device, operations }).getServerData())
  if (isCondition) return { sceneConditionDeviceInfo: build(SceneDeviceTriggerInfo) }
  return { sceneDeviceTask: build(device.groupThing ? SceneDeviceGroupTask : SceneDeviceTask) }
}
