import { useEffect, useRef } from 'react'
import { readProfile } from '../../../connectivity/user/readProfile'
import { attempt } from '../../../core/launch/attempt'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'

const longestWait = 3000

/**
 * Reads the account anew as the page opens: another phone may have changed it. What acts on it waits for the answer, though
 * not for ever.
 */
export function useProfile(): () => Promise<void> {
  const reading = useRef<Promise<unknown>>(undefined)
  useEffect(() => {
    const end = () => void (reading.current = undefined)
    reading.current = attempt('profile', readProfile, longestWait).then(end)
  }, [])
  return async () => {
    if (!reading.current) return
    await LoadingUtil.loading()
    await reading.current
    LoadingUtil.hiddenLoading()
  }
}
