import { I18n, type TextKey } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

/** Asks the user to confirm an action that can't be undone. "Cancel" is the prominent button. */
export const askToConfirm = (title: TextKey, verb: TextKey): Promise<boolean> =>
  new Promise((answer) =>
    DialogUtil.createWarnDialog({
      title: I18n.t(title),
      confirmText: I18n.t('CANCEL'),
      cancelText: I18n.t(verb),
      cancelCallBack: () => answer(true),
      onClosed: () => answer(false),
    }),
  )
