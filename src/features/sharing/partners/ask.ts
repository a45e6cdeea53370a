import { I18n, type TextKey } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

/** Asks before a link is ended or replaced. `isDanger`: the partner's devices leave the home with it. */
export const askAboutLink = (
  title: string,
  confirm: TextKey,
  options: { desc?: string; isDanger?: boolean } = {},
): Promise<boolean> =>
  DialogUtil.askWarnDialog({ title, confirmText: I18n.t(confirm), cancelText: I18n.t('CANCEL'), ...options })
