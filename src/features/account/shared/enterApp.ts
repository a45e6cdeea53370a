import { nameFailure } from '../../../connectivity/http/failure'
import { LogUtil } from '../../../core/log/LogUtil'
import { globalNavigate, NavigationStore } from '../../../core/navigation/navigation'
import { accountPorts } from './ports'

/** The last step of every way in, once the user is stored and the hosts are those of the account's region. */
export async function enterApp(): Promise<void> {
  try {
    await accountPorts.finishSignIn()
  } catch (failure) {
    LogUtil.warn(`enterApp: ${nameFailure(failure)}`) // the user is signed in all the same
  }
  const { route, params } = NavigationStore.afterAuthRoute
  globalNavigate(route, params)
}
