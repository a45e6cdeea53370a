import { type ErrorOptions, LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { readProfile } from '../../../connectivity/user/readProfile'
import { attempt } from '../../../core/launch/attempt'
import type { Result } from '../../../core/result'
import { isTokenRefused } from '../../../things/model/asksToSignIn'
import { toast } from '../../../ui/toasts/ToastUtil'

/** For `ask`: shows again what the cloud has of the account. */
export const reload = () => void attempt('profile', readProfile)

const taken = 409
/** True when the name belongs to another account, which the user is then told. */
export function tellTaken({ error }: Pick<Result, 'error'>): boolean {
  if (error === taken) toast('PHONE_NUMBER_HAS_REGISTERED')
  return error === taken
}

/** For `ask`: tells why the cloud refuses a name, a code or a password. */
export function refuse({ error, msg }: Result, options: ErrorOptions = {}): true {
  const code = isTokenRefused(error) ? undefined : error // 401 is about the token here, not the password
  LoginRegisterResetUtils.handleLoginRegisterResetErrorCode(code, {
    errorMsg: msg,
    errorCodeDetermine: () => tellTaken({ error }),
    ...options,
  })
  return true
}
