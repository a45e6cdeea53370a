import { useState } from 'react'
import { type CodeOrder, sendCode } from './sendCode'
import { useCodeCountdown } from './useCodeCountdown'

/** The code that was sent for an order, as far as it has been typed, and the way to the next one. */
export function useCode(order: CodeOrder) {
  const { periodTime, startIntervalTask, endIntervalTask } = useCodeCountdown(order.operateType, order.account)
  const [verifyCode, onChangeText] = useState('')
  const resetSMS = async () => {
    if (!periodTime && (await sendCode(order))) startIntervalTask()
  }
  return {
    verifyCode,
    /** What a `CodeField` needs. */
    field: { value: verifyCode, onChangeText, periodTime, onPressSend: () => void resetSMS() },
    endIntervalTask,
  }
}
