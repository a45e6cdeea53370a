import { I18n } from '../../core/texts/I18n'
import { DialogUtil, type WarnDialogOptions } from './DialogUtil'

/** Says what has failed, and offers "Try again". Resolves with true if the user wants that. */
export const askToTryAgain = (failure: Pick<WarnDialogOptions, 'title' | 'desc'>): Promise<boolean> =>
  DialogUtil.askWarnDialog({ ...failure, confirmText: I18n.t('RETRY'), cancelText: I18n.t('CANCEL') })
