import { nameFailure } from '../../../connectivity/http/failure'
import { type ErrorOptions, LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { readProfile } from '../../../connectivity/user/readProfile'
import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Result } from '../../../core/result'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { asksToSignIn, isOffline } from '../shared/tell'
import { toast } from '../../../ui/toasts/ToastUtil'

/**
 * Asks the cloud as the signed-in user, under the loading overlay. Without an answer, or when the sign-in has ended, the user
 * is told and nothing comes back. Who goes on without waiting hears of a change when it has arrived.
 */
export async function ask<T extends Result>(request: () => Promise<T>, isChange = true): Promise<T | undefined> {
  if (isOffline('NETWORK_DISABLE')) return undefined
  const asking = request()
  const isAwaited = await LoadingUtil.during(asking)
  try {
    const reply = await asking
    if (asksToSignIn(reply)) return undefined
    if (isAwaited || reply.error !== 0) return reply
    if (isChange) toast('CHANGE_ARRIVED')
    void attempt('profile', readProfile)
    return undefined
  } catch (failure) {
    LogUtil.warn(`account: ${nameFailure(failure)}`)
    toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
    return undefined
  }
}

const taken = 409
/** For a code, too: that none was sent wouldn't say why. */
export function tellTaken({ error }: Pick<Result, 'error'>): boolean {
  if (error === taken) toast('PHONE_NUMBER_HAS_REGISTERED')
  return error === taken
}

/** Tells why the cloud says no to a name, a code or a password. */
export const refuse = ({ error, msg }: Result, options: ErrorOptions = {}): void =>
  LoginRegisterResetUtils.handleLoginRegisterResetErrorCode(error, {
    errorMsg: msg,
    errorCodeDetermine: (code) => tellTaken({ error: code }),
    ...options,
  })
