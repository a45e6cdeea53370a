import { when } from 'mobx'

/** Tells whether the pattern lock is closed, for code that shows something unasked. `src/start` sets the function. */
export const appLock = { isClosed: (): boolean => false }

export const whenUnlocked = (): Promise<void> => when(() => !appLock.isClosed())
