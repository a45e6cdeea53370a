import { infraredSettings } from '../../core/config/infrared'
import { currentUserStore } from '../../core/session/CurrentUserStore'

/** Each user has an account at the kit, made of what they sign in with here. */
export function getKitAccount(): { account: string; password: string } {
  const { phoneNumber, email } = currentUserStore
  const { defaultAccount, password } = infraredSettings
  const name = phoneNumber || email
  return { account: name ? `yk_${name}` : defaultAccount, password }
}
