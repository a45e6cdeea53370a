import type { AccountName } from '../../../connectivity/http/requests/account'
import { hasName } from '../../../connectivity/user/readProfile'
import { attempt } from '../../../core/launch/attempt'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { done } from '../shared/createOnce'

/** Gives the signed-in user the new e-mail address or phone number that the cloud has accepted. */
export const takeName = ({ email, phoneNumber = '' }: AccountName): Promise<void> =>
  attempt('name', () => (email ? currentUserStore.changeEmail(email) : currentUserStore.changePhoneNumber(phoneNumber)))

/** Creates the function that checks after a lost answer whether the account has got the new address or number. */
export const findName = (name: AccountName) => async () => ((await hasName(name)) ? done : undefined)
