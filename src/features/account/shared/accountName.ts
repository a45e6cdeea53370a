import type { LoginFields } from '../../../connectivity/http/requests/account'
import { nameAccount } from '../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import type { Result } from '../../../core/result'
import type { SignInReply } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { readPhoneNumber } from '../../../core/util/phoneNumber'

export interface ReadAccount {
  /** An address in small letters, or a number without its dialling code. */
  account: string
  countryCode: string
}

/** Tidies a typed account. What is neither an address nor a number stays as it is: the form marks it as wrong. */
export async function readAccount(typed: string, countryCode: string): Promise<ReadAccount> {
  const account = typed.trim().toLowerCase()
  const phone = account.includes('@') ? undefined : await readPhoneNumber(account, countryCode)
  return phone ? { account: phone.number, countryCode: phone.countryCode } : { account, countryCode }
}

/** The body of a sign-in request. `secret`: the password, or a verification code for the type "phoneLogin". */
export function getLoginBody(
  { account, countryCode }: ReadAccount,
  secret: string,
  loginType = 'default',
): LoginFields {
  return {
    lang: localeStore.locale.countryCode === '+86' ? 'cn' : 'en',
    countryCode,
    ...nameAccount(account, countryCode),
    ...(loginType === 'default' ? { password: secret } : { verificationCode: secret }),
  }
}

/** After a lost answer: finds out whether a new account or password was saved, by signing in with it. */
export async function tryPassword(name: ReadAccount, password: string): Promise<Result<SignInReply> | undefined> {
  const reply = await UserHttp.login(getLoginBody(name, password), 'default')
  return reply.error === 0 ? reply : undefined
}
