import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { signOut } from './leave'

interface Question {
  title: string
  desc?: string
  /** On the button that goes through with it. */
  action: string
  onConfirm(): unknown
}

/** For what can't be undone. The red button stands where "Cancel" usually is, so that it isn't pressed by habit. */
export const askBeforeLoss = ({ title, desc, action, onConfirm }: Question) =>
  DialogUtil.createWarnDialog({
    title,
    desc,
    operations: [
      { text: action, onPress: () => void onConfirm(), isDanger: true },
      { text: I18n.t('cancel'), isMain: true },
    ],
  })

/** How the app names the account to its user. */
export const getShownAccount = (): string => currentUserStore.getNoCountryCodeAccount() || I18n.t('GUEST')

/** A guest can't sign in again and loses their home, so the question is a stronger one. */
export function askToSignOut(): void {
  const title = I18n.t('SIGN_OUT_ASK')
  const action = I18n.t('SIGN_OUT')
  if (currentUserStore.isAnonyMousLogin)
    askBeforeLoss({ title, desc: I18n.t('SIGN_OUT_GUEST_DESC'), action, onConfirm: signOut })
  else
    DialogUtil.createWarnDialog({
      title,
      desc: getShownAccount(),
      cancelText: I18n.t('cancel'),
      confirmText: action,
      confirmCallBack: () => void signOut(),
    })
}
