import type { Thing } from '../../things/model/Thing'
import type { ServerItem } from '../../things/templates/template'

/** What Matter asks of the things and homes; filled by the composition root. */
export const matterWorld = {
  /** The devices of the current home. */
  getThings: (): Thing[] => [],
  /** Ids of the user's homes apart from the current one. */
  getOtherHomes: (): string[] => [],
  createThing: (_item: ServerItem): Thing | undefined => undefined,
}
