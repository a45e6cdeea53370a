import type { MdnsService } from '../../native/discovery'
import type { Device, DeviceGroup, Params } from '../device'

/** What the operators ask of the things; filled by the composition root. */
export const operatorWorld = {
  findDeviceEntityById: (_deviceid: string): Device | undefined => undefined,
  /** Where a device is on the local network. */
  findService: (_deviceid: string): MdnsService | undefined => undefined,
  markSequence: (_sequence: string): void => undefined,
  /** The cloud itself drives the members of such a group. */
  isSupportGroupWithApi(_group: Device): boolean {
    return false
  },
  isSupportGroupControl(_group: Device): boolean {
    return false
  },
  /** The group with all its members; nothing while some of them haven't come with their home. */
  awaitMembers: async (group: DeviceGroup): Promise<DeviceGroup | undefined> => group,
  /** Asks the cloud how these params of a device stand; answers with all that it knows of the device. */
  readAgain: async (_thing: Device, _keys: readonly string[]): Promise<Params | undefined> => undefined,
  /** Tells the user which devices didn't respond. */
  tellNotResponding: (_members: readonly Device[]): void => undefined,
}

/** The hub of a sub-device, when it stands in the list too. */
export const findGateway = (thing: Device): Device | undefined => {
  const { parentid } = thing.params
  return parentid ? operatorWorld.findDeviceEntityById(parentid) : undefined
}
