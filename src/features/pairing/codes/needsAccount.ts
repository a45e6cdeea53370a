import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'

const accountPage = 'PerfectUserInfoIntroduceScreen'

/** True for trial users, who are led to completing their account first: some devices are bound to an account for good. */
export function needsAccount(navigation: ScreenNavigation): boolean {
  if (!currentUserStore.isAnonyMousLogin || !hasRoute(accountPage)) return false
  navigation.navigate(accountPage)
  return true
}
