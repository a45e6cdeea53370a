import type { Thing } from './Thing'

/** The devices of the current home, for those on whom their store itself builds. It fills this in. */
export const knownDevices = { find: (_deviceid: string): Thing | undefined => undefined }
