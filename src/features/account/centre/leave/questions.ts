import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n } from '../../../../core/texts/I18n'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { signOut } from './leave'

interface Question {
  title: string
  desc?: string
  /** The text of the button that confirms. */
  action: string
  onConfirm(): unknown
}

/** Asks before something that can't be undone. The red button is where "Cancel" usually is, to avoid presses by habit. */
export const askBeforeLoss = ({ title, desc, action, onConfirm }: Question) =>
  DialogUtil.createWarnDialog({
    title,
    desc,
    operations: [
      { text: action, onPress: () => void onConfirm(), isDanger: true },
      { text: I18n.t('cancel'), isMain: true },
    ],
  })

/** The account's address or number as its user sees it, or "Guest". */
export const getShownAccount = (): string => currentUserStore.getNoCountryCodeAccount() || I18n.t('GUEST')

/** Asks before a sign-out. Guests are warned, as they can't sign in again and lose their home. */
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
