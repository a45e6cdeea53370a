import { LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { attempt } from '../../../core/launch/attempt'
import { globalNavigate, NavigationStore } from '../../../core/navigation/navigation'
import { ZenDeskModel } from '../../../native/push'
import { accountPorts } from './ports'
import { welcome } from './welcome'

/** Lets the support desk notify this phone of its answers. */
async function connectSupportDesk(): Promise<void> {
  const pushId = await accountPorts.setIdentity(false)
  if (pushId) ZenDeskModel.registNotification(pushId)
}

/**
 * Opens the app after a sign-in, once the user is stored and the hosts of the account's region are set. All other work after a
 * sign-in runs behind the open app.
 */
export function enterApp(): void {
  LoginRegisterResetUtils.tempAccount = '' // the account may have another name by the next sign-in
  welcome()
  void attempt('support desk', connectSupportDesk)
  void attempt('finishSignIn', accountPorts.finishSignIn)
  const { route, params } = NavigationStore.afterAuthRoute
  globalNavigate(route, params)
}
