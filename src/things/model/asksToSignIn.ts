import { ERROR_CODE_V2_MAP, HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { currentUserStore } from '../../core/session/CurrentUserStore'

const { ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR, ERROR_CODE_V2_MAP_ACCESS_TOKEN_OVER_DUE } = ERROR_CODE_V2_MAP
const refused: readonly number[] = [ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR, ERROR_CODE_V2_MAP_ACCESS_TOKEN_OVER_DUE]

/** Whether the cloud refuses the user's token. It may still renew it. */
export const isTokenRefused = (error: unknown): boolean => refused.includes(HttpErrorCodes._getErrorCode(error))

/** Asks the user to sign in again once the cloud no longer renews the tokens; true if it does. */
export function asksToSignIn(error: unknown): boolean {
  const isOver = isTokenRefused(error) && currentUserStore.isRefused
  if (isOver) HttpErrorCodes.interceptorWithV2(error)
  return isOver
}
