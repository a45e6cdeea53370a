import { ERROR_CODE_V2_MAP, HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { Result } from '../../../core/result'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import type { TextKey } from '../../../core/texts/I18n'
import { toast } from '../../../ui/toasts/ToastUtil'

const { ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR, ERROR_CODE_V2_MAP_ACCESS_TOKEN_OVER_DUE } = ERROR_CODE_V2_MAP

/** The cloud no longer takes the user's token, whatever has been typed. */
export const isSignInOver = ({ error }: Result): boolean =>
  error === ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR || error === ERROR_CODE_V2_MAP_ACCESS_TOKEN_OVER_DUE

/** Leads back in who is signed in no longer; true when it does. For answers to requests that carry the user's token. */
export function asksToSignIn(reply: Result): boolean {
  if (isSignInOver(reply)) HttpErrorCodes.interceptorWithV2(reply)
  return isSignInOver(reply)
}

/** Tells a user without a connection that nothing can be done now. */
export function isOffline(text: TextKey = 'CURRENT_NETWORK_NOT_USABLE'): boolean {
  if (netWorkStore.network.isNetConnected) return false
  toast(text)
  return true
}
