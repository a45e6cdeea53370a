import type { Thing } from './Thing'

/** What things ask of other parts of the app. `src/start` fills it in. */
export const thingWorld = {
  isServedByPlugin: (_uiid: number): boolean => false,
  /** Makes a change that a paired watch has asked for, without reporting it to the watch again. */
  changeByWatch: (change: () => void): void => change(),
  /** Finds out whether each channel of the device is shown as a thing of its own. */
  prepareSplitChannels: (_thing: Thing): void => undefined,
}
