import type { CurrentUserStore } from './CurrentUserStore'

// Only browsers have several tabs with the same user: see `otherTabs.web.ts`. On a phone these functions add nothing.

/** Writes a sign-in or sign-out. */
export const changeForAllTabs = (_user: CurrentUserStore, write: () => Promise<void>): Promise<void> => write()
/** Nothing: there is no tab to tell about a change of the user. */
export const tellOtherTabs = (_user: CurrentUserStore): void => undefined
/** Runs work that two tabs may not do at once. */
export const inTurn = (_user: CurrentUserStore, _what: 'user' | 'tokens', work: () => Promise<void>): Promise<void> =>
  work()
/** Nothing: no other tab can sign in or out. */
export const followOtherTabs =
  (_user: CurrentUserStore, _loaded: Promise<unknown>): (() => void) =>
  () =>
    undefined
