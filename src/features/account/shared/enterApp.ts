import { attempt } from '../../../core/launch/attempt'
import { globalNavigate, NavigationStore } from '../../../core/navigation/navigation'
import { accountPorts } from './ports'

/**
 * The last step of every way in, once the user is stored and the hosts are those of the account's region. What else a
 * sign-in sets going runs behind the open app.
 */
export function enterApp(): void {
  void attempt('finishSignIn', accountPorts.finishSignIn)
  const { route, params } = NavigationStore.afterAuthRoute
  globalNavigate(route, params)
}
