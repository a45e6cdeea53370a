import { LogUtil } from '../core/log/LogUtil'
import { globalNavigate } from '../core/navigation/navigation'
import { currentUserStore } from '../core/session/CurrentUserStore'
import { I18n } from '../core/texts/I18n'
import { DialogUtil } from '../ui/dialogs/DialogUtil'
import { logoutClear } from './signOut'

/** The cloud no longer knows the user: say so, forget the account here, and lead to the sign-in. */
export async function signInAgain(): Promise<void> {
  if (!currentUserStore.at) return globalNavigate('AuthNavigator')
  return new Promise((done) => {
    const leave = async () => {
      await logoutClear().catch((error: Error) => LogUtil.error('signInAgain ', error?.message))
      globalNavigate('AuthNavigator')
      done()
    }
    DialogUtil.createWarnDialog({
      title: I18n.t('SIGN_IN_EXPIRED'),
      desc: I18n.t('SIGN_IN_EXPIRED_DESC'),
      confirmText: I18n.t('CONFIRM'),
      confirmCallBack: () => void leave(),
    })
  })
}
