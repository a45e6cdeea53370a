import { attempt } from '../core/launch/attempt'
import { globalNavigate } from '../core/navigation/navigation'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { I18n } from '../core/texts/I18n'
import { DialogUtil } from '../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../ui/toasts/LoadingUtil'
import { logoutClear } from './signOut'

async function leave(): Promise<void> {
  await LoadingUtil.loading()
  await attempt('signInAgain', logoutClear)
  LoadingUtil.hiddenLoading()
  globalNavigate('AuthNavigator')
}

/** The cloud no longer knows the user: say so, forget the account here, and lead to the sign-in. */
export async function signInAgain(): Promise<void> {
  if (!currentUserStore.at) return globalNavigate('AuthNavigator')
  if (await currentUserStore.wasJustRenewed()) return // what was refused had still gone out with the old tokens
  return new Promise((done) =>
    DialogUtil.createWarnDialog({
      title: I18n.t('SIGN_IN_EXPIRED'),
      desc: I18n.t('SIGN_IN_EXPIRED_DESC'),
      confirmText: I18n.t('CONFIRM'),
      confirmCallBack: () => void leave().then(done),
    }),
  )
}
