import { I18n } from '../../../core/texts/I18n'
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
import {
  getDynamicDeviceFunctionByKey,
  getModel,
  getMissingFunctions,
  verifySceneRequiredOneFunctions,
} from '../../../things/plugins/functions/DynamicDeviceFunctions'
import { getLabel } from '../../../things/plugins/functions/labels'
import { joinParts } from '../shared/sentences'

/** The operations of a device when its page opens: for a new entry the defaults, for an edited one its own choices. */
export function beginOperations(
  device: Thing,
  isCondition: boolean,
  edited?: readonly SceneOperation[],
): SceneOperation[] {
  const operations = createOperations(device, edited ?? [], isCondition)
  if (edited) for (const one of operations) if (!edited.some(({ key }) => key === one.key)) one.disable = true
  for (const one of operations) one.begin?.(operations, isCondition ? 'funcsForSceneCondition' : 'funcsForSceneTask')
  return operations
}

/** Whether the operation adds anything to the scene. */
const hasContent = (one: SceneOperation, isCondition: boolean): boolean =>
  !one.disable &&
  (isCondition
    ? Boolean(one.getServerStr())
    : Object.values(one.getServerParams()).some((value) => value !== undefined))

/** Why the choice can't be saved: a text of the device family, or a code. Undefined if it can. */
export function refuseEntry(device: Thing, operations: readonly SceneOperation[], isCondition: boolean) {
  const chosen = operations.filter(({ disable }) => !disable)
  const refused = chosen.map((one) => one.verify()).find(({ error }) => error !== VERIFY_CODE.SUCCESS)
  if (refused) return refused
  const error = VERIFY_CODE.SINGLE_SWITCH_IS_NULL
  const partial = chosen.find((one) => !verifySceneRequiredOneFunctions(device, isCondition, one, operations))
  if (partial) return { error, msg: nameMissing(device, isCondition, partial, operations) }
  return chosen.some((one) => hasContent(one, isCondition)) ? undefined : { error }
}
/** Names what has to be chosen, too: "Also choose Speed or Mode". */
function nameMissing(device: Thing, isCondition: boolean, partial: SceneOperation, all: readonly SceneOperation[]) {
  const model = getModel(device)
  const names = getMissingFunctions(device, isCondition, partial, all).map(
    (key) => getLabel(model, getDynamicDeviceFunctionByKey(key, model)?.nameKey) ?? key,
  )
  return I18n.t('SCENE_VERIFY_ONE_MORE', { names: joinParts(names, 'SCENE_OR') })
}

/**
 * Creates the scene's condition or task from what the user has chosen for the device. It is written in the cloud's form and
 * read again, so that the editor shows the same as the list will after saving.
 */
export function createEntry(device: Thing, all: readonly SceneOperation[], isCondition: boolean) {
  const operations = all.filter((one) => !one.disable || one.getRest?.())
  const build = <R extends { getServerData(): Params }>(
    Record: new (info: Partial<SceneDeviceInfo>, server?: Params) => R,
  ) => new Record({ device }, new Record({ device, operations }).getServerData())
  if (isCondition) return { sceneConditionDeviceInfo: build(SceneDeviceTriggerInfo) }
  return { sceneDeviceTask: build(device.groupThing ? SceneDeviceGroupTask : SceneDeviceTask) }
}
