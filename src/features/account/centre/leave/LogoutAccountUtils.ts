import { passes } from '../../../../connectivity/user/accountRules'
import { LoginRegisterResetUtils } from '../../../../connectivity/user/LoginRegisterResetUtils'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import type { TextKey } from '../../../../core/texts/I18n'
import { sendNewsWish } from '../../shared/saveNewsWish'
import { toast } from '../../../../ui/toasts/ToastUtil'

/** Whether this is the signed-in account. `account`: an address in small letters, or a number without its dialling code. */
const isOwn = (account: string): boolean => {
  const { email, phoneNumber, countryCode } = currentUserStore
  return account === (account.includes('@') ? email.toLowerCase() : phoneNumber.slice(countryCode.length))
}

const refusalTexts: Record<number, TextKey> = { 404: 'NO_REGISTER', 498: 'error_sms_code' }

/** Checks what the user has entered to delete the account, and explains the cloud's refusals. */
export const LogoutAccountUtils = {
  /** Whether the user has entered all that is needed; shows what is missing. */
  checkLogoutInfoValidity: (checked: boolean, account: string, verifyCode: string, needCode = true): boolean =>
    passes(
      !netWorkStore.network.isNetConnected && 'NETWORK_DISABLE',
      !checked && 'SURE_TOP_TO_LOG_OUT',
      !account && 'INPUT_CURRENT_ACCOUNT',
      account.includes(' ') && 'HAS_SPACE_ON_TEXT',
      !isOwn(account) && 'ONLY_CAN_LOGOUT_CURRENT_ACCOUNT',
      needCode && !verifyCode && 'PLEASE_INPUT_VERIFICATION_CODE',
    ),
  getLogoutParams: (_account: string, verifyCode: string) => ({ verificationCode: verifyCode }),
  handlerLogoutFailedErrorCode(code: number): void {
    const text = refusalTexts[code]
    if (text) toast(text)
    else LoginRegisterResetUtils.handleLoginRegisterResetErrorCode(code)
  },
  subAndUnSubscribeEmailAd: sendNewsWish,
}
