import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { I18n } from '../../../core/texts/I18n'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

/** True when the camera has done it; otherwise a word says that it hasn't. */
export async function attempted(name: string, work: () => Promise<unknown>): Promise<boolean> {
  try {
    await work()
    return true
  } catch (error) {
    LogUtil.warn('camera: ', name, ' ', nameFailure(error))
    ToastUtil.showToast(I18n.t('OPERATE_FAIL'))
    return false
  }
}
