import { createEvent } from '../../core/events/createEvent'
import type { Thing } from './Thing'

/** What happens to things, for those who show them outside the app: home-screen widgets, a watch. */
export const thingEvents = {
  /** Its name or state has changed. */
  thingUpdated: createEvent<Thing>(),
  thingDeleted: createEvent<Thing>(),
  /** Things stand in another home or room. */
  thingsMoved: createEvent<void>(),
}
