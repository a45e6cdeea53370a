import { I18n, type TextKey } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

/** Asks the user to confirm an action that can't be undone. */
export const askToConfirm = (title: TextKey, verb: TextKey): Promise<boolean> =>
  DialogUtil.askWarnDialog({
    title: I18n.t(title),
    isDanger: true,
    confirmText: I18n.t(verb),
    cancelText: I18n.t('CANCEL'),
  })
