import { createEvent } from './createEvent'

/** Emitted when the home tab opens, after the start of the app or a sign-in. */
export const homeTabOpened = createEvent<void>()
