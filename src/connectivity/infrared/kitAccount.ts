import { infraredSettings } from '../../core/config/infrared'
import { currentUserStore } from '../../core/session/CurrentUserStore'

/**
 * The user's account at the company whose software (the kit) has the codes of infrared remotes. It is made from their phone
 * number or e-mail address.
 */
export function getKitAccount(): { account: string; password: string } {
  const { phoneNumber, email } = currentUserStore
  const { defaultAccount, password } = infraredSettings
  const name = phoneNumber || email
  return { account: name ? `yk_${name}` : defaultAccount, password }
}
