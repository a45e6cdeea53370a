import { LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { readProfile } from '../../../connectivity/user/readProfile'
import { attempt } from '../../../core/launch/attempt'
import type { Result } from '../../../core/result'
import { isTokenRefused } from '../../../things/model/asksToSignIn'
import { toast } from '../../../ui/toasts/ToastUtil'

/** Reads the account from the cloud again. An option of `ask`. */
export const reloadProfile = () => void attempt('profile', readProfile)

/** The cloud's code for an e-mail address or phone number that belongs to another account. */
const takenError = 409
/** Whether the address or number belongs to another account. If so, a toast says it. */
export function tellTaken({ error }: Pick<Result, 'error'>): boolean {
  if (error === takenError) toast('PHONE_NUMBER_HAS_REGISTERED')
  return error === takenError
}

/**
 * Creates the option `failure` of `ask` for requests with a verification code. It tells the user why the cloud refuses the
 * code, the password, or the new address or number. `takeRefusal` marks the code's field.
 */
export const explainCodeRefusal =
  (takeRefusal: (reply: Result) => void) =>
  (reply: Result): true => {
    takeRefusal(reply)
    const { error, msg } = reply
    const code = isTokenRefused(error) ? undefined : error // 401 is about the token here, not the password
    LoginRegisterResetUtils.handleLoginRegisterResetErrorCode(code, {
      errorMsg: msg,
      errorCodeDetermine: () => tellTaken({ error }),
    })
    return true
  }
