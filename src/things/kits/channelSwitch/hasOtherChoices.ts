import type { Thing } from '../../model/Thing'

/** Whether the device has other choices in a scene. If not, its only one can't be removed. */
export function hasOtherChoices(device: Thing | undefined, isCondition: boolean): boolean {
  const { conditionOperations, taskOperations } = device?.sceneTemplate ?? {}
  return Object.keys((isCondition ? conditionOperations : taskOperations) ?? {}).length > 1
}
