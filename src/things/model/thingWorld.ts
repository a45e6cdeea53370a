import type { Thing } from './Thing'

/** What things ask of the rest of the app; filled by the composition root. */
export const thingWorld = {
  getUserApikey: (): string => '',
  isServedByPlugin: (_uiid: number): boolean => false,
  prepareSplitChannels: (_thing: Thing): void => undefined,
}
