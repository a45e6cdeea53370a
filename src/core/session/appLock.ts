import { when } from 'mobx'

/** The pattern lock, for code that acts or shows something by itself. Filled by `src/start`. */
export const appLock = { isClosed: (): boolean => false }

export const whenUnlocked = (): Promise<void> => when(() => !appLock.isClosed())
