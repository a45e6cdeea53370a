import type { Device, ServerItem } from '../device'

/** What this folder needs from `src/things`. `src/start` sets the functions. */
export const matterWorld = {
  /** The devices of the current home. */
  getThings: (): readonly Device[] => [],
  /** Only the Matter devices of the current home. */
  getNodes: (): readonly Device[] => matterWorld.getThings(),
  /** Ids of the user's homes apart from the current one. */
  getOtherHomes: (): string[] => [],
  toDevices: async (_items: readonly ServerItem[]): Promise<Device[]> => [],
}
