import { createEvent } from './createEvent'

/** The first page of a signed-in user is there, after the start or a sign-in. */
export const homeTabOpened = createEvent<void>()
