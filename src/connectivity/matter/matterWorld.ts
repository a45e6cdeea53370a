import type { Device, ServerItem } from '../device'

/** What Matter asks of the things and homes; filled by the composition root. */
export const matterWorld = {
  /** The devices of the current home. */
  getThings: (): readonly Device[] => [],
  /** Those of them that are nodes or stand behind one: so that a report isn't compared with a thousand others. */
  getNodes: (): readonly Device[] => matterWorld.getThings(),
  /** Ids of the user's homes apart from the current one. */
  getOtherHomes: (): string[] => [],
  toDevices: async (_items: readonly ServerItem[]): Promise<Device[]> => [],
}
