import { when } from 'mobx'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { WsManager } from '../socket/WsManager'

/** A phone that has just been woken, or goes from one network to the next, has none for a moment. */
const aMoment = 5000
const patience = 2500

/** Waits with a press for that: true when there was no network, and now there is. */
export async function networkReturns(): Promise<boolean> {
  const { network } = netWorkStore
  if (network.isNetConnected || Date.now() - WsManager.checkedAt > aMoment) return false
  return when(() => network.isNetConnected, { timeout: patience }).then(
    () => true,
    () => false,
  )
}
