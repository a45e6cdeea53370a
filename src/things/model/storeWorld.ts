import type { ServerItem } from '../templates/template'
import type { Thing } from './Thing'

/** What `ThingsStore` asks of other parts of the app. `src/start` fills it in. */
export const storeWorld = {
  /** Loads the code for the types of these things, without which they can't be created. */
  loadTypes: async (_items: readonly ServerItem[]): Promise<void> => undefined,
  /** Loads the types of all things of the home, and remembers them for the next start. */
  loadHomeTypes: async (_items: readonly ServerItem[]): Promise<void> => undefined,
  /** Completes with the device types that plug-ins served last time: the list on screen doesn't wait for the cloud. */
  downloadDynamicUIIDList: async (): Promise<void> => undefined,
  /** Notes the firmware that a device has installed. */
  updateDeviceFireware: (_deviceid: string, _fwVersion: string, _model: string): void => undefined,
  /** Asks the cloud for newer firmware. */
  refreshUpgradeInfo: (): void => undefined,
  /** Follows the lights of partner bridges from now on. */
  watchHueLights: (_changed: (change: LightChange) => void): void => undefined,
  /** Opens the notices that arrived before the user's devices were loaded. */
  openCachedRequests: (): void => undefined,
  /** Whether the device can be controlled over the local network. */
  isSupportLocalCtl: (_thing: Thing): boolean => false,
  startMdns: (): void => undefined,
  stopMdns: (): void => undefined,
  /** Searches for the bridges of the home's lights. */
  restartHueSearch: (): void => undefined,
  /** Whether the device's hub allows the user to share the device. */
  isGateWaySupportSubDeviceShare: (_thing: Thing): boolean => true,
}

/** New values of a light behind a partner's bridge. */
export interface LightChange {
  id: string
  /** The changed params. */
  data1: Record<string, unknown>
  /** Number of the change, by which repeated ones are ignored. */
  seq: number
}
