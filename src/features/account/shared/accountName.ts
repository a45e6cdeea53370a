import type { LoginFields } from '../../../connectivity/http/requests/account'
import { nameAccount } from '../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import type { Result } from '../../../core/result'
import { currentUserStore, type SignInReply } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { readPhoneNumber } from '../../../core/util/phoneNumber'

export interface ReadAccount {
  /** An address in small letters, or a number without its dialling code. */
  account: string
  countryCode: string
}

/** What was typed as an account. What is neither an address nor a number stays as it is: the rules say what is wrong. */
export async function readAccount(typed: string, countryCode: string): Promise<ReadAccount> {
  const account = typed.trim().toLowerCase()
  const phone = account.includes('@') ? undefined : await readPhoneNumber(account, countryCode)
  return phone ? { account: phone.number, countryCode: phone.countryCode } : { account, countryCode }
}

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

/** Lets in who has got an account or a new password without hearing of it. */
export async function tryPassword(name: ReadAccount, password: string): Promise<Result<SignInReply> | undefined> {
  const reply = await UserHttp.login(getLoginBody(name, password), 'default')
  return reply.error === 0 ? reply : undefined
}

/** Where an account belongs. */
export interface Place {
  region: string
  countryCode: string
}
let found: (ReadAccount & Place) | undefined
let isChosen = false

/** The sign-in has followed an account into another region: a new password is to be had there, too. */
export const noteFound = (account: ReadAccount, region: string): void => void (found = { ...account, region })
/** Who chooses a country knows better. */
export function noteChoice(): void {
  found = undefined
  isChosen = true
}

/** Where an account was last found: by the sign-in, or by its owner, who has signed out here. */
export function findPlace(typed: string): Place | undefined {
  const account = typed.trim().toLowerCase()
  if (found && [found.account, found.countryCode + found.account].includes(account)) return found
  if (isChosen) return undefined
  const { email, phoneNumber, userRegion: region, countryCode } = currentUserStore
  const names = [email.toLowerCase(), phoneNumber, currentUserStore.getNoCountryCodeAccount()]
  return account && names.includes(account) ? { region, countryCode } : undefined
}
