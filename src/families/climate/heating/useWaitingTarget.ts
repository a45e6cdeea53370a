import { reaction } from 'mobx'
import { useEffect, useState } from 'react'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { WaitingTarget } from './WaitingTarget'

/** One for a page; it ends with the page, and when the app goes to the background. */
export function useWaitingTarget(create: () => WaitingTarget): WaitingTarget {
  const [target] = useState(create)
  useEffect(() => {
    const stop = reaction(
      () => AppStateStore.appState,
      (state) => state !== 'active' && target.leave(),
    )
    return () => {
      stop()
      target.leave()
    }
  }, [target])
  return target
}
