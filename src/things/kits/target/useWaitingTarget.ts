import { reaction } from 'mobx'
import { useEffect, useState } from 'react'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { WaitingTarget } from './WaitingTarget'

/**
 * Creates the `WaitingTarget` of a page: the value that the user is choosing, such as a target temperature, before it is sent.
 * When the page closes or the app goes to the background, the value is sent at once. `program` names the schedule or mode that
 * sets the target now, if any: when it changes, the user's earlier choice is dropped.
 */
export function useWaitingTarget<Reported extends number | undefined>(
  create: () => WaitingTarget<Reported>,
  program?: string,
): WaitingTarget<Reported> {
  const [target] = useState(create)
  useEffect(() => {
    if (program !== undefined) target.cancel()
  }, [target, program])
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
