import { WsErrors } from '../../../connectivity/socket/wsErrors'
import { ERROR_CODE_APP_MAP, HttpErrorCodes, SHARE_EXPIRED_MAP } from '../../../core/errors/HttpErrorCodes'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { reloadHome } from '../../../things/model/homepage'
import { toast } from '../../../ui/toasts/ToastUtil'

const { ERROR_CODE_APP_NET_WORK_FAIL, ERROR_CODE_APP_NOT_HAVE_NETWORK } = ERROR_CODE_APP_MAP
const networkErrors: readonly number[] = [ERROR_CODE_APP_NET_WORK_FAIL, ERROR_CODE_APP_NOT_HAVE_NETWORK]

/** True if the home is no longer shared with the user. */
export const isShareOver = (error: unknown): boolean =>
  HttpErrorCodes._getErrorCode(error) === SHARE_EXPIRED_MAP.ERROR_CODE_SHARE_EXPIRED_406

/** Tells the user why a request has failed. */
export function httpResponseErrorHandler(error: unknown): void {
  if (isShareOver(error)) reloadHome() // this tells the user, and shows another home
  else if (HttpErrorCodes._getErrorCode(error) === WsErrors.ERROR_HALF_HOME.error) toast('HOME_PARTLY_LOADED')
  else if (networkErrors.includes(HttpErrorCodes._getErrorCode(error)))
    toast(netWorkStore.network.isNetConnected ? 'OPERATE_FAIL' : 'CURRENT_NETWORK_NOT_USABLE')
  else HttpErrorCodes.interceptorWithV2(error)
}
