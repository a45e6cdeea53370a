import { LogUtil } from '../log/LogUtil'
import type { ScreenNavigation } from '../module'
import { I18n } from '../texts/I18n'
import { ERROR_CODE_APP_MAP, ERROR_CODE_V1_MAP, ERROR_CODE_V2_MAP } from './codes'
import { messages } from './messages'

export * from './codes'

/** Functions of other folders that are called here. `src/start` sets them. */
export interface ErrorPorts {
  showToast(text: string): unknown
  /** Leads to the sign-in. Not called again before the promise that it returns has settled. */
  signInAgain(navigation?: ScreenNavigation): unknown
}

/** Messages of the caller, which replace those of the app. */
export interface ErrorOptions {
  /** Shows the caller's own message for a code; true when it did. */
  handler?(code: number): boolean | undefined | void
  /** Shows the caller's own message when there is none for the code. */
  defaultHandler?(): unknown
}

const ports: Partial<ErrorPorts> = {}
const showText = (key: (typeof messages)[number]) => ports.showToast?.(I18n.t(key))

let isAsking = false

/** Leads to the sign-in, once for all requests that fail together when the sign-in is lost. */
async function askToSignIn(navigation?: ScreenNavigation): Promise<void> {
  if (isAsking) return
  isAsking = true
  try {
    await (ports.signInAgain ? ports.signInAgain(navigation) : showText('ERROR_SIGN_IN_AGAIN'))
  } catch (error) {
    LogUtil.error('HttpErrorCodes ', 'signInAgain ', (error as Error)?.message)
  } finally {
    isAsking = false
  }
}

/** Shows the message for a code. Codes in `tokenErrors` mean a refused token, and lead to the sign-in. */
function showError(
  code: number,
  tokenErrors: readonly number[],
  options: ErrorOptions = {},
  navigation?: ScreenNavigation,
): void {
  if (code === 0 || options.handler?.(code)) return
  if (tokenErrors.includes(code)) return void askToSignIn(navigation)
  const key = messages[code]
  if (!key && options.defaultHandler) options.defaultHandler()
  else showText(key ?? 'OPERATE_FAIL')
}

/** Shows the user what went wrong: one function for each part of the cloud, as their codes differ. */
export const HttpErrorCodes = {
  ports,

  /** The code in a number, a result or an error. */
  _getErrorCode(subject: unknown): number {
    if (typeof subject === 'number') return subject
    const { error, status } = (subject ?? {}) as { error?: unknown; status?: unknown }
    if (typeof error === 'number') return error
    if (Number(status) >= 500) return ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_SERVER_ERROR
    return ERROR_CODE_APP_MAP.ERROR_CODE_APP_NET_WORK_FAIL
  },

  /** Shows an error of the cloud's second API version. If the token was refused, leads to the sign-in. */
  interceptorWithV2(subject: unknown, options?: ErrorOptions, navigation?: ScreenNavigation): void {
    const { ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR, ERROR_CODE_V2_MAP_ACCESS_TOKEN_OVER_DUE } = ERROR_CODE_V2_MAP
    const tokenErrors = [ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR, ERROR_CODE_V2_MAP_ACCESS_TOKEN_OVER_DUE]
    showError(HttpErrorCodes._getErrorCode(subject), tokenErrors, options, navigation)
  },
  /** Shows an error of the cloud's first API version. If the token was refused, leads to the sign-in. */
  interceptorWithV1(subject: unknown): void {
    showError(HttpErrorCodes._getErrorCode(subject), [ERROR_CODE_V1_MAP.ERROR_CODE_V1_MAP_ACCESS_TOKEN_ERROR])
  },
  /** Shows an error of the app itself. */
  interceptorWithApp(code: unknown, _extra?: null): void {
    showError(HttpErrorCodes._getErrorCode(code), [])
  },
}
