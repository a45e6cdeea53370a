import type { Device } from '../device'

/** What the operators ask of the things; filled by the composition root. */
export const operatorWorld = {
  findDeviceEntityById: (_deviceid: string): Device | undefined => undefined,
  markSequence: (_sequence: string): void => undefined,
  /** The cloud itself drives the members of such a group. */
  isSupportGroupWithApi(_group: Device): boolean {
    return false
  },
  isSupportGroupControl(_group: Device): boolean {
    return false
  },
}

/** The hub of a sub-device, when it stands in the list too. */
export const findGateway = (thing: Device): Device | undefined => {
  const { parentid } = thing.params
  return parentid ? operatorWorld.findDeviceEntityById(parentid) : undefined
}
