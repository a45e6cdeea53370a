import { reaction } from 'mobx'
import { useEffect, useState } from 'react'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { WaitingTarget } from './WaitingTarget'

/**
 * Creates a page's `WaitingTarget`. A chosen value is sent at once when the page closes or the app goes to the background.
 * `rule` names the program that sets the target now: when it changes, a value that the user has chosen before is dropped.
 */
export function useWaitingTarget<Reported extends number | undefined>(
  create: () => WaitingTarget<Reported>,
  rule?: string,
): WaitingTarget<Reported> {
  const [target] = useState(create)
  useEffect(() => {
    if (rule !== undefined) target.cancel()
  }, [target, rule])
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
