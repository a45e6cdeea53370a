import { useEffect, useRef } from 'react'
import { readProfile } from '../../../connectivity/user/readProfile'
import { attempt } from '../../../core/launch/attempt'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'

const maxWait = 3000

/**
 * Reads the account again when the page opens, as another phone may have changed it. Presses that need it wait for the
 * answer with the returned function, for 3 seconds at most.
 */
export function useProfile(): () => Promise<void> {
  const reading = useRef<Promise<unknown>>(undefined)
  useEffect(() => {
    const end = () => void (reading.current = undefined)
    reading.current = attempt('profile', readProfile, maxWait).then(end)
  }, [])
  return async () => {
    if (!reading.current) return
    await LoadingUtil.loading()
    await reading.current
    LoadingUtil.hiddenLoading()
  }
}
