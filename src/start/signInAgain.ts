import { attempt } from '../core/launch/attempt'
import { globalNavigate } from '../core/navigation/navigation'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { I18n } from '../core/texts/I18n'
import { reloadHome } from '../things/model/homepage'
import { DynamicNavigateManager } from '../things/plugins/pluginBridge'
import { DialogUtil } from '../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../ui/toasts/LoadingUtil'
import { toast } from '../ui/toasts/ToastUtil'
import { logoutClear } from './signOut'

/** Deletes the account from this phone and opens the sign-in. */
async function forgetAccount(): Promise<void> {
  await LoadingUtil.loading()
  await attempt('signInAgain', logoutClear)
  LoadingUtil.hiddenLoading()
  globalNavigate('AuthNavigator')
}

/**
 * Called when the cloud refuses the user's tokens. Renews them; if the cloud refuses that, too, the user has to sign in
 * again.
 */
export async function signInAgain(): Promise<void> {
  if (!currentUserStore.at) return globalNavigate('AuthNavigator')
  if (await currentUserStore.wasJustRenewed()) return // the refused request had been sent with the old tokens
  const isRenewed = await currentUserStore.renewTokens()
  if (isRenewed) reloadHome()
  // no answer from the cloud: the next try may renew the tokens
  if (isRenewed || !currentUserStore.isRefused) return toast('operat_fail_retry')
  DynamicNavigateManager.getInstance().sendAway() // a plug-in's screen would cover the dialog
  return new Promise((done) =>
    DialogUtil.createWarnDialog({
      title: I18n.t('SIGN_IN_EXPIRED'),
      desc: I18n.t('SIGN_IN_EXPIRED_DESC'),
      confirmText: I18n.t('LOGIN'),
      confirmCallBack: () => void forgetAccount().then(done),
    }),
  )
}
