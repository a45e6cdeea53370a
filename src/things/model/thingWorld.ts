import type { Thing } from './Thing'

/** What things ask of the rest of the app; filled by the composition root. */
export const thingWorld = {
  isServedByPlugin: (_uiid: number): boolean => false,
  /** Does what a paired watch has asked for itself: it needs not be told. */
  changeByWatch: (change: () => void): void => change(),
  prepareSplitChannels: (_thing: Thing): void => undefined,
}
