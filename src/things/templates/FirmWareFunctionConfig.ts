import type { Thing } from '../model/Thing'

/** Which firmware can do what. */
export const FirmWareFunctionConfig = {
  getDeviceSupportUiActive: (thing: Thing): boolean => thing.online && false,
}
