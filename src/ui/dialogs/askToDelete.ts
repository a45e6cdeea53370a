import { I18n } from '../../core/texts/I18n'
import { DialogUtil, type WarnDialogOptions } from './DialogUtil'

/** Before something is gone for good. */
export const askToDelete = (
  text: Pick<WarnDialogOptions, 'title' | 'desc' | 'customBody'>,
  onDelete: () => void,
): void =>
  void DialogUtil.createWarnDialog({
    ...text,
    isDanger: true,
    confirmText: I18n.t('DELETE'),
    cancelText: I18n.t('CANCEL'),
    confirmCallBack: onDelete,
  })
