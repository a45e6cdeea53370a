import { I18n } from '../../core/texts/I18n'
import { DialogUtil, type WarnDialogOptions } from '../../ui/dialogs/DialogUtil'

/** As everywhere, the button that deletes stands where "cancel" usually does, out of the way of a hasty thumb. */
export const askToDelete = (
  text: Pick<WarnDialogOptions, 'title' | 'desc' | 'customBody'>,
  onDelete: () => void,
): void =>
  void DialogUtil.createWarnDialog({
    ...text,
    operations: [
      { text: I18n.t('DELETE'), isDanger: true, onPress: onDelete },
      { text: I18n.t('CANCEL'), isMain: true },
    ],
  })
