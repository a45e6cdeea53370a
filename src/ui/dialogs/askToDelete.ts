import { I18n } from '../../core/texts/I18n'
import { DialogUtil, type WarnDialogOptions } from './DialogUtil'

type Question = Pick<WarnDialogOptions, 'title' | 'desc' | 'customBody' | 'customColorScheme'>

/** Asks before something is deleted for good. Resolves with true if the user agrees. */
export const askToDelete = (question: Question): Promise<boolean> =>
  DialogUtil.askWarnDialog({
    ...question,
    isDanger: true,
    confirmText: I18n.t('DELETE'),
    cancelText: I18n.t('CANCEL'),
  })
