import type { CurrentUserStore } from './CurrentUserStore'

// Only browsers have several tabs with the same user: see `otherTabs.web.ts`. On a phone these functions add nothing.

export const changeForAllTabs = (_user: CurrentUserStore, write: () => Promise<void>): Promise<void> => write()
export const tellOtherTabs = (_user: CurrentUserStore): void => undefined
export const inTurn = (_user: CurrentUserStore, _what: 'user' | 'tokens', work: () => Promise<void>): Promise<void> =>
  work()
export const followOtherTabs =
  (_user: CurrentUserStore, _loaded: Promise<unknown>): (() => void) =>
  () =>
    undefined
