import { AuthRegionUtils, type LoginRegistWay } from '../../core/session/AuthRegionUtils'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { settingStore } from '../../core/session/SettingStore'
import type { TextKey } from '../../core/texts/I18n'
import { ValidateUtil } from '../../core/util/ValidateUtil'
import { toast } from '../../ui/toasts/ToastUtil'

/** The text that says what is wrong with an input, or a falsy value. */
export type Fault = TextKey | false | undefined
const findFirst = (...faults: Fault[]): TextKey | undefined => faults.find((fault) => !!fault) || undefined

/** Whether the user's input is right. If it isn't, a toast shows the first fault. */
export function passes(...faults: Fault[]): boolean {
  const fault = findFirst(...faults)
  if (fault) toast(fault)
  return !fault
}

/** Whether this purpose needs a phone number, an e-mail address or either, in the account's country. */
export function getAccountWay(operateType: string, place = currentUserStore.place): LoginRegistWay {
  if (operateType === 'bind_email') return 'EMAIL'
  if (operateType === 'bind_phone') return 'PHONE_NUMBER'
  return AuthRegionUtils.getRegistWay(place.region, place.countryCode)
}

/** Whether the cloud refuses this e-mail address's domain. */
export const isRefusedDomain = (email: string): boolean =>
  settingStore.wrongEmailObject.suffix.includes(email.split('@')[1] ?? '')

const minPasswordLength = 8
export const isShortPassword = (password: string): boolean => password.trim().length < minPasswordLength

/** Checks each field of the account pages. Each function gives the first fault, or undefined. */
export const accountRules = {
  /** The account at the sign-in, of any kind. */
  login: (account: string) =>
    findFirst(!account.trim() && 'CONTENT_CANT_EMPTY', account.trim().includes(' ') && 'HAS_SPACE_ON_TEXT'),
  /** An e-mail address has to be valid; other accounts aren't checked. */
  address: (account: string) =>
    findFirst(account.includes('@') && !ValidateUtil._validateEmail(account.trim()) && 'EMAIL_ERROR_INPUT_AGAIN'),
  /** The account at a registration. `isNew` false: an existing account, whose domain isn't checked. */
  account(account: string, way: LoginRegistWay, isNew = true) {
    const name = account.trim()
    const isPhone = way === 'PHONE_NUMBER' || (way === 'BOTH' && !name.includes('@'))
    return findFirst(
      !name && 'input_account',
      name.includes(' ') && 'HAS_SPACE_ON_TEXT',
      isPhone && !ValidateUtil._validatePhoneNumber(name) && 'INVALID_PHONE_NUMBER',
      !isPhone && !ValidateUtil._validateEmail(name) && 'EMAIL_ERROR_INPUT_AGAIN',
      isNew && isRefusedDomain(name) && 'EMAIL_ERROR_INPUT_AGAIN',
    )
  },
  code: (code: string) => findFirst(!code && 'enter_verifycode'),
  length: (password: string) =>
    findFirst(!password.trim() && 'password_not', isShortPassword(password) && 'info_fomat_paswd'),
  /** Characters that a password can't have. */
  signs: (password: string) =>
    findFirst(
      password.includes(' ') && 'PASSWORD_FORMAT_ERROR',
      ValidateUtil._CheckSBC(password) && 'PASSWORD_FORMAT_SBC_CASE',
    ),
  password: (password: string) => accountRules.length(password) ?? accountRules.signs(password),
  confirmation: (password: string, again: string) =>
    findFirst(!again.trim() && 'password_not', password !== again && 'two_passwords_notsam'),
}
