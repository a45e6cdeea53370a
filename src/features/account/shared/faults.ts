import { LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import type { TextKey } from '../../../core/texts/I18n'
import { ValidateUtil } from '../../../core/util/ValidateUtil'

type Rule = readonly [broken: boolean, key: TextKey]
const findFirst = (...rules: Rule[]): TextKey | undefined => rules.find(([broken]) => broken)?.[1]

/**
 * What a field says of its own text, live, once the user has tried to go on. Whether they may is decided by the shared
 * rules of `LoginRegisterResetUtils`; these say the same in the same words.
 */
export const faults = {
  /** Of the one who signs in: which kind of name it is, the cloud decides. */
  login: (account: string) =>
    findFirst(
      [!account.trim(), 'CONTENT_CANT_EMPTY'],
      [account.trim().includes(' '), 'HAS_SPACE_ON_TEXT'],
      [account.includes('@') && !ValidateUtil._validateEmail(account.trim()), 'EMAIL_ERROR_INPUT_AGAIN'],
    ),
  account(account: string, isPhone: boolean) {
    const name = account.trim()
    return findFirst(
      [!name, 'input_account'],
      [name.includes(' '), 'HAS_SPACE_ON_TEXT'],
      [isPhone && !ValidateUtil._validatePhoneNumber(name), 'INVALID_PHONE_NUMBER'],
      [!isPhone && !ValidateUtil._validateEmail(name), 'EMAIL_ERROR_INPUT_AGAIN'],
      [LoginRegisterResetUtils.checkEmailInWrongSuffixArray({ email: name }), 'EMAIL_ERROR_INPUT_AGAIN'],
    )
  },
  code: (code: string) => findFirst([!code, 'enter_verifycode']),
  password: (password: string) =>
    findFirst(
      [!password.trim(), 'password_not'],
      [password.trim().length < 8, 'info_fomat_paswd'],
      [password.includes(' '), 'PASSWORD_FORMAT_ERROR'],
      [ValidateUtil._CheckSBC(password), 'PASSWORD_FORMAT_SBC_CASE'],
    ),
  confirmation: (password: string, again: string) =>
    findFirst([!again.trim(), 'password_not'], [password !== again, 'two_passwords_notsam']),
}
