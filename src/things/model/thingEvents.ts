import { createEvent } from '../../core/events/createEvent'
import type { Thing } from './Thing'

/** What happens to things, for what shows them outside the app: home-screen widgets, a watch. */
export const thingEvents = {
  /** Its name or state has changed. */
  thingUpdated: createEvent<Thing>(),
  /** It is about to be deleted: what must still be read while the cloud has it. The deletion waits a little for that. */
  thingLeaving: createEvent<{ thing: Thing; waitFor(reading: Promise<unknown>): void }>(),
  thingDeleted: createEvent<Thing>(),
  /** Things stand in another home or room. */
  thingsMoved: createEvent<void>(),
}
