import { reaction } from 'mobx'
import { useEffect, useRef } from 'react'
import { netWorkStore } from '../../../core/session/NetWorkStore'

/** Tries again by itself what has failed, once the phone has a network. */
export function useReconnect(retry: () => unknown): void {
  const latest = useRef(retry)
  useEffect(() => void (latest.current = retry))
  useEffect(
    () =>
      reaction(
        () => netWorkStore.network.isNetConnected,
        (isBack) => void (isBack && latest.current()),
      ),
    [],
  )
}
