import type { ServerItem } from '../templates/template'
import type { Thing } from './Thing'

/** What follows when the list of things changes, done elsewhere; filled by the composition root. */
export const storeWorld = {
  /** Completes when these things can be built: their types are a part of the program that may still be on its way. */
  loadTypes: async (_items: readonly ServerItem[]): Promise<void> => undefined,
  /** The same for all things of the home, whose types the next start brings along. */
  loadHomeTypes: async (_items: readonly ServerItem[]): Promise<void> => undefined,
  /** Completes with the device types that plug-ins served last time: the list on screen doesn't wait for the cloud. */
  downloadDynamicUIIDList: async (): Promise<void> => undefined,
  updateDeviceFireware: (_deviceid: string, _fwVersion: string, _model: string): void => undefined,
  refreshUpgradeInfo: (): void => undefined,
  /** Follows the lights of partner bridges from now on. */
  watchHueLights: (_changed: (change: LightChange) => void): void => undefined,
  /** Notices that arrived before there was a list. */
  openCachedRequests: (): void => undefined,
  isSupportLocalCtl: (_thing: Thing): boolean => false,
  startMdns: (): void => undefined,
  stopMdns: (): void => undefined,
  restartHueSearch: (): void => undefined,
  isGateWaySupportSubDeviceShare: (_thing: Thing): boolean => true,
}

export interface LightChange {
  id: string
  data1: Record<string, unknown>
  seq: number
}
