import { ERROR_CODE_V2_MAP, HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { currentUserStore } from '../../core/session/CurrentUserStore'

const { ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR, ERROR_CODE_V2_MAP_ACCESS_TOKEN_OVER_DUE } = ERROR_CODE_V2_MAP
const refused: readonly number[] = [ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR, ERROR_CODE_V2_MAP_ACCESS_TOKEN_OVER_DUE]

/** Nothing but another sign-in helps once the cloud renews the tokens no more: true when the user is asked for it. */
export function asksToSignIn(error: unknown): boolean {
  const isOver = refused.includes(HttpErrorCodes._getErrorCode(error)) && currentUserStore.isRefused
  if (isOver) HttpErrorCodes.interceptorWithV2(error)
  return isOver
}
