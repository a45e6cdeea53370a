import { ERROR_CODE_APP_MAP, HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { I18n } from '../../../core/texts/I18n'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

const { ERROR_CODE_APP_NET_WORK_FAIL, ERROR_CODE_APP_NOT_HAVE_NETWORK } = ERROR_CODE_APP_MAP
const unreached: readonly number[] = [ERROR_CODE_APP_NET_WORK_FAIL, ERROR_CODE_APP_NOT_HAVE_NETWORK]

/** Tells why a request has failed: its answer, or whatever it was rejected with. */
export function httpResponseErrorHandler(error: unknown): void {
  if (unreached.includes(HttpErrorCodes._getErrorCode(error))) ToastUtil.showToast(I18n.t('CURRENT_NETWORK_NOT_USABLE'))
  else HttpErrorCodes.interceptorWithV2(error)
}
