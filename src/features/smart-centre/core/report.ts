import { WsErrors } from '../../../connectivity/socket/wsErrors'
import { HttpErrorCodes, SHARE_EXPIRED_MAP } from '../../../core/errors/HttpErrorCodes'
import { tellCloudFailure } from '../../../things/changes/stored'
import { reloadHome } from '../../../things/model/homepage'
import { toast } from '../../../ui/toasts/ToastUtil'

/** True if the home is no longer shared with the user. */
export const isShareOver = (error: unknown): boolean =>
  HttpErrorCodes._getErrorCode(error) === SHARE_EXPIRED_MAP.ERROR_CODE_SHARE_EXPIRED_406

/** Tells the user why a request has failed. */
export function httpResponseErrorHandler(error: unknown): void {
  if (isShareOver(error)) reloadHome() // this tells the user, and shows another home
  else if (HttpErrorCodes._getErrorCode(error) === WsErrors.ERROR_HALF_HOME.error) toast('HOME_PARTLY_LOADED')
  else tellCloudFailure(error)
}
