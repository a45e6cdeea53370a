import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'

const accountPage = 'PerfectUserInfoIntroduceScreen'

/** Some devices are bound to an account for good: a trial user completes theirs first. */
export function needsAccount(navigation: ScreenNavigation): boolean {
  if (!currentUserStore.isAnonyMousLogin || !hasRoute(accountPage)) return false
  navigation.navigate(accountPage)
  return true
}
