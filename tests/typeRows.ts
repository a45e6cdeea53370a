import { families } from '../src/start/modules'

/** The templates of all device types. */
export const rows = (await Promise.all(families.map(({ templates }) => templates()))).flatMap(
  (loaded) => loaded.default,
)
