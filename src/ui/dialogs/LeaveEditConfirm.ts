import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { DialogUtil } from './DialogUtil'

let isShow = false

/** Asks before an edit screen loses its changes. */
export const LeaveEditConfirm = {
  show({ navigation, question }: { navigation?: Pick<ScreenNavigation, 'pop'>; question?: string }): void {
    if (isShow) return
    isShow = true
    DialogUtil.createWarnDialog({
      title: question ?? I18n.t('AFTER_BACK_EDIT_WILL_NOT_SAVE'),
      cancelText: I18n.t('ok'),
      cancelCallBack: () => void navigation?.pop(),
      confirmText: I18n.t('cancel'),
      onClosed: () => void (isShow = false),
    })
  },
}
