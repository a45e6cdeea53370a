import { reaction } from 'mobx'
import { useEffect, useRef } from 'react'
import { getReturnCount } from './returnCount'

/** Calls `retry` after a failure, with the next connection or return to the app. `ErrorState` does so by itself. */
export function useSecondTry(hasFailed: boolean, retry: () => unknown): void {
  const latest = useRef(retry)
  useEffect(() => void (latest.current = retry))
  useEffect(
    () => (hasFailed ? reaction(getReturnCount, (isBack) => void (isBack && latest.current())) : undefined),
    [hasFailed],
  )
}
