import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { patternLock } from './lock/patternLock'

/** The account goes by this name from now on. The pattern lock is kept under it, so it moves along. */
export const takeName = (account: string, countryCode: string): Promise<void> =>
  patternLock.keepThrough(() =>
    account.includes('@')
      ? currentUserStore.changeEmail(account)
      : currentUserStore.changePhoneNumber(countryCode + account),
  )
