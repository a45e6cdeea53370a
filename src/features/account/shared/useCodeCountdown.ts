import { useCallback, useEffect, useState } from 'react'
import { type OperateType, LoginRegisterResetUtils } from '../../../connectivity/user/LoginRegisterResetUtils'
import { attempt } from '../../../core/launch/attempt'
import { currentUserStore } from '../../../core/session/CurrentUserStore'

const now = () => Math.floor(Date.now() / 1000)

/**
 * Seconds until the next code may be sent to the account: null while none has been sent, 0 once the wait is over. They
 * go on while the page is closed, and start again with `startIntervalTask` after each code that was sent.
 */
export function useCodeCountdown(operateType: OperateType, account: string) {
  const [end, setEnd] = useState<number | null>(null)
  const [periodTime, setPeriodTime] = useState<number | null>(null)
  const [sentCodes, setSentCodes] = useState(0)

  useEffect(() => {
    let isWanted = true
    void LoginRegisterResetUtils.getWaitEnd(operateType, account).then((found) => isWanted && setEnd(found))
    return () => void (isWanted = false)
  }, [operateType, account, sentCodes])

  useEffect(() => {
    const tick = () => {
      const left = end === null ? null : Math.max(0, end - now())
      setPeriodTime(left)
      if (!left) clearInterval(timer)
    }
    const timer = setInterval(tick, 1000)
    tick()
    return () => clearInterval(timer)
  }, [end])

  const startIntervalTask = useCallback(() => setSentCodes((count) => count + 1), [])
  /** Ends the wait after the code was used: the next one may be sent at once. */
  const endIntervalTask = useCallback(async () => {
    setEnd(null)
    await attempt('time of a code', () => currentUserStore.deleteOperateSMSInfo(operateType, account))
  }, [operateType, account])
  return { periodTime, startIntervalTask, endIntervalTask }
}
