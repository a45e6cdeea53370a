import type { Result } from '../../../core/result'
import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'

/**
 * Switches inching off, if the user agrees: a relay that switches back by itself after a moment can't follow automatic
 * control. Returns whether inching is off.
 */
export async function confirmInchingOff(isInching: boolean, switchOff: () => Promise<Result>): Promise<boolean> {
  if (!isInching) return true
  const isSure = await DialogUtil.askWarnDialog({
    title: I18n.t('UJ_NORMAL_TO_AUTO_WARNING'),
    cancelText: I18n.t('cancel'),
    confirmText: I18n.t('CONTINUE'),
  })
  if (!isSure) return false
  void LoadingUtil.loading()
  const { error } = await switchOff().catch(() => ({ error: -1 }))
  LoadingUtil.hiddenLoading()
  if (error !== 0) toast('OPERATE_FAIL')
  return error === 0
}
