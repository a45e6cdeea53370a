import type { CurrentUserStore } from './CurrentUserStore'

// On a phone there is one app, and nobody else changes its user.

export const changeForAllTabs = (_user: CurrentUserStore, write: () => Promise<void>): Promise<void> => write()
export const writeInTurn = (write: () => Promise<void>): Promise<void> => write()
export const followOtherTabs =
  (_user: CurrentUserStore, _loaded: Promise<unknown>): (() => void) =>
  () =>
    undefined
