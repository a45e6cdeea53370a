import { type OperateType, LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import type { Result } from '../../../core/result'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { asksToSignIn } from '../../../things/model/asksToSignIn'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { leftToRight } from './countryName'
import { isOffline } from './tell'
import { toast } from '../../../ui/toasts/ToastUtil'

/** Where to send a verification code, and what for. */
export interface CodeOrder {
  operateType: OperateType
  /** Without its dialling code. */
  account: string
  countryCode: string
  /** The signed-in user's token, for codes that only they may ask for. */
  at?: string
  /** Gets the cloud's refusal. Returns true if it has shown the reason to the user. */
  onRefused?(reply: Result): boolean | void
}

/** The text that says where the code was sent. */
export function tellTarget({ account, countryCode }: CodeOrder): string {
  const target = account.includes('@') ? account : `${countryCode} ${account}`
  return I18n.t('VERIFICATION_CODE_HAS_SENT_TO', { account: leftToRight(target) })
}

/** Sends a verification code, or shows a toast if that fails. True when it was sent and the user has waited for that. */
export async function sendCode({ operateType, account, countryCode, at, onRefused }: CodeOrder): Promise<boolean> {
  if (isOffline()) return false
  const params = LoginRegisterResetUtils.getSMSParams(operateType, account, countryCode)
  const send = async (): Promise<boolean> => {
    const reply = await UserHttp.sms(params, at && currentUserStore.at).catch(() => undefined) // it may have been renewed
    if (reply?.error === 0) {
      await LoginRegisterResetUtils.operateSMSTime(operateType, account)
      return true
    }
    if (at && reply && asksToSignIn(reply)) return false
    if (!reply || !onRefused?.(reply)) toast('FAIL_TO_SEND_SMS')
    return false
  }
  const sending = send()
  return (await LoadingUtil.during(sending)) && sending
}

/** Sends a code, unless one that was sent to the account a moment ago still counts. */
export const sendFirstCode = async (order: CodeOrder): Promise<boolean> =>
  (await LoginRegisterResetUtils.getOperateSMSTaskState(order.operateType, order.account)) || sendCode(order)
