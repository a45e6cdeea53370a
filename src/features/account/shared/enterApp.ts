import { LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { attempt } from '../../../core/launch/attempt'
import { globalNavigate, NavigationStore } from '../../../core/navigation/navigation'
import { ZenDeskModel } from '../../../native/push'
import { accountPorts } from './ports'
import { welcome } from './welcome'

async function connectSupportDesk(): Promise<void> {
  const pushId = await accountPorts.setIdentity(false)
  if (pushId) ZenDeskModel.registNotification(pushId)
}

/**
 * The last step of every way in, once the user is stored and the hosts are those of the account's region. What else a
 * sign-in sets going runs behind the open app.
 */
export function enterApp(): void {
  LoginRegisterResetUtils.tempAccount = '' // the account may have another name by the next sign-in
  welcome()
  void attempt('support desk', connectSupportDesk)
  void attempt('finishSignIn', accountPorts.finishSignIn)
  const { route, params } = NavigationStore.afterAuthRoute
  globalNavigate(route, params)
}
