import { families } from '../src/start/modules'

/** What the app knows of each device type. */
export const rows = (await Promise.all(families.map(({ templates }) => templates()))).flatMap(
  (loaded) => loaded.default,
)
