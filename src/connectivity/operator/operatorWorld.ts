import type { Thing } from '../../things/model/Thing'

/** What the operators ask of the things; filled by the composition root. */
export const operatorWorld = {
  findDeviceEntityById: (_deviceid: string): Thing | undefined => undefined,
  markSequence: (_sequence: string): void => undefined,
  /** The cloud itself drives the members of such a group. */
  isSupportGroupWithApi: (_group: Thing): boolean => false,
  isSupportGroupControl: (_group: Thing): boolean => false,
}

/** The hub of a sub-device, when it stands in the list too. */
export const findGateway = (thing: Thing): Thing | undefined => {
  const { parentid } = thing.params
  return parentid ? operatorWorld.findDeviceEntityById(parentid) : undefined
}
