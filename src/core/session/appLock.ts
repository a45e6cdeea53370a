import { when } from 'mobx'

/** The pattern lock, for whatever would act by itself, or show something above it; filled by the composition root. */
export const appLock = { isClosed: (): boolean => false }

export const whenUnlocked = (): Promise<void> => when(() => !appLock.isClosed())
