import { I18n } from '../../../core/texts/I18n'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

/** True when it is saved, and somebody has read so. */
export async function saveAndTell(draft: { save(): Promise<boolean> }): Promise<boolean> {
  const isSaved = await draft.save()
  if (isSaved) ToastUtil.showToast(I18n.t('SUCCED'))
  return isSaved
}
