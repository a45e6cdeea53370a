import type { Thing } from './Thing'

/**
 * Finds a device of the current home, for files that `ThingsStore` imports, so that they don't import it back. `ThingsStore`
 * fills it in.
 */
export const knownDevices = { find: (_deviceid: string): Thing | undefined => undefined }
