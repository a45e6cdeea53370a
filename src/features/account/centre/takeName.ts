import type { AccountName } from '../../../connectivity/http/requests/account'
import { hasName } from '../../../connectivity/user/readProfile'
import { attempt } from '../../../core/launch/attempt'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { done } from '../shared/createOnce'

/** The account goes by this name from now on, whether the phone can write it down or not. */
export const takeName = ({ email, phoneNumber = '' }: AccountName): Promise<void> =>
  attempt('name', () => (email ? currentUserStore.changeEmail(email) : currentUserStore.changePhoneNumber(phoneNumber)))

/** Whether it does so already, though no answer has told it. */
export const findName = (name: AccountName) => async () => ((await hasName(name)) ? done : undefined)
