import { useState } from 'react'
import { accountRules } from '../../../connectivity/user/accountRules'
import { isCodeRefused } from '../../../connectivity/user/LoginRegisterResetUtils'
import type { Result } from '../../../core/result'
import type { TextKey } from '../../../core/texts/I18n'
import { type CodeOrder, sendCode } from './sendCode'
import { useCodeCountdown } from './useCodeCountdown'

/** What is wrong with a typed verification code: it is missing, or the cloud has refused it. */
export function useCodeFault(code: string) {
  const [isChecked, setChecked] = useState(false)
  const [refused, setRefused] = useState<string>()
  const fault: TextKey | undefined =
    (isChecked && accountRules.code(code)) || (code && code === refused ? 'error_sms_code' : undefined)
  return {
    fault,
    /** Marks the field if the code is missing. */
    check: () => setChecked(true),
    /** Takes the cloud's refusal, and marks the field if the code is the reason. */
    takeRefusal: (reply: Result) => isCodeRefused(reply) && setRefused(code),
  }
}

/** The typed verification code, its field, and the countdown until another code can be sent. */
export function useCode(order: CodeOrder) {
  const { periodTime, startIntervalTask, endIntervalTask } = useCodeCountdown(order.operateType, order.account)
  const [verifyCode, onChangeText] = useState('')
  const { fault, ...judge } = useCodeFault(verifyCode)
  const requestCode = async () => {
    if (!periodTime && (await sendCode(order))) startIntervalTask()
  }
  return {
    verifyCode,
    /** What a `CodeField` needs. */
    field: { value: verifyCode, fault, onChangeText, periodTime, onPressSend: () => void requestCode() },
    endIntervalTask,
    ...judge,
  }
}
