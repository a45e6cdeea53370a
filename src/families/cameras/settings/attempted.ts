import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { I18n } from '../../../core/texts/I18n'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { askLinked } from '../p2p/askLinked'

/**
 * True when the camera has done it; otherwise a word says that it hasn't. With a `did`, work that a lost link has stopped
 * is done once more when that is back: it has to bear being done twice.
 */
export async function attempted(name: string, work: () => Promise<unknown>, did?: string): Promise<boolean> {
  try {
    await (did ? askLinked(did, work) : work())
    return true
  } catch (error) {
    LogUtil.warn('camera: ', name, ' ', nameFailure(error))
    ToastUtil.showToast(I18n.t('OPERATE_FAIL'))
    return false
  }
}
