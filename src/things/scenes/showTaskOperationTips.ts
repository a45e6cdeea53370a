import { I18n } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'

/** Warns that the device will act as soon as the scene runs, and asks whether to continue. No page uses it yet. */
export function showTaskOperationTips({ confirmCallBack }: { confirmCallBack(): void }): void {
  DialogUtil.createNormalDialog({
    desc: I18n.t('TASK_OPEATION_TIPS'),
    confirmText: I18n.t('OK_1'),
    cancelText: I18n.t('CANCEL_1'),
    confirmCallBack: () => confirmCallBack(),
  })
}
