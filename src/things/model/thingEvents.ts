import { createEvent } from '../../core/events/createEvent'
import type { Thing } from './Thing'

/** What happens to things, for what shows them outside the app: home-screen widgets, a watch. */
export const thingEvents = {
  /** The thing's name or state has changed. */
  thingUpdated: createEvent<Thing>(),
  /** The thing is about to be deleted. The deletion waits a little for readings of its record that are passed to `waitFor`. */
  thingLeaving: createEvent<{ thing: Thing; waitFor(reading: Promise<unknown>): void }>(),
  thingDeleted: createEvent<Thing>(),
  /** Things were moved to another home or room. */
  thingsMoved: createEvent<void>(),
}
