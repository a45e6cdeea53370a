import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { AccountName, UserProfile } from '../http/requests/account'
import { UserHttp } from './UserHttp'

/** Reads the account's profile from the cloud and updates the store, as another phone may have changed it. */
export async function readProfile(): Promise<Result<{ user: UserProfile }>> {
  const { at, apikey, email, phoneNumber } = currentUserStore
  const reply = await UserHttp.getUserProfile(at)
  if (reply.error !== 0 || !currentUserStore.at) return reply
  const isOld = currentUserStore.email !== email || currentUserStore.phoneNumber !== phoneNumber
  if (isOld && currentUserStore.apikey === apikey) return readProfile() // the name has changed while it was on its way
  if (reply.data?.user) await currentUserStore.takeProfile(reply.data.user, apikey)
  return reply
}

/** Whether the account has this e-mail address or phone number. For finding out whether an unanswered request has worked. */
export async function hasName({ email, phoneNumber }: AccountName): Promise<boolean> {
  const { error, data } = await readProfile()
  const { user } = data ?? {}
  return error === 0 && (email ? user?.email?.toLowerCase() === email : user?.phoneNumber === phoneNumber)
}
