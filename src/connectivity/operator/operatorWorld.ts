import type { MdnsService } from '../../native/discovery'
import type { Device, DeviceGroup, Params } from '../device'

/** What this folder needs from `src/things`. `src/start` sets the functions. */
export const operatorWorld = {
  findDeviceEntityById: (_deviceid: string): Device | undefined => undefined,
  /** Where a device is on the local network. */
  findService: (_deviceid: string): MdnsService | undefined => undefined,
  /** Remembers the number of a change that is done, so that the device's later report of it is ignored. */
  markSequence: (_sequence: string): void => undefined,
  /** Whether the cloud passes commands on to the members of this group. */
  isSupportGroupWithApi(_group: Device): boolean {
    return false
  },
  /** Whether the app can control this group as one device. */
  isSupportGroupControl(_group: Device): boolean {
    return false
  },
  /** Waits until the group's members are loaded. Undefined if some stay missing. */
  awaitMembers: async (group: DeviceGroup): Promise<DeviceGroup | undefined> => group,
  /** Reads a device's params from the cloud again, and updates these keys. Resolves with all its params. */
  readAgain: async (_thing: Device, _keys: readonly string[]): Promise<Params | undefined> => undefined,
  /** Tells the user which devices didn't respond. */
  tellNotResponding: (_members: readonly Device[]): void => undefined,
}

/** The hub of a sub-device, if it is in the home, too. */
export const findGateway = (thing: Device): Device | undefined => {
  const { parentid } = thing.params
  return parentid ? operatorWorld.findDeviceEntityById(parentid) : undefined
}
