import type { Thing } from '../../model/Thing'

/** Where a device has nothing else to offer in a scene, its only choice can't be taken back. */
export function hasOtherChoices(device: Thing | undefined, isCondition: boolean): boolean {
  const { conditionOperations, taskOperations } = device?.sceneTemplate ?? {}
  return Object.keys((isCondition ? conditionOperations : taskOperations) ?? {}).length > 1
}
