import { when } from 'mobx'

/** Reports whether the pattern lock is closed, for code that shows something unasked. `src/start` sets the function. */
export const appLock = { isClosed: (): boolean => false }

/** Resolves when the pattern lock is open. */
export const whenUnlocked = (): Promise<void> => when(() => !appLock.isClosed())
