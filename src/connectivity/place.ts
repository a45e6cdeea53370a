import { reaction } from 'mobx'
import { netWorkStore } from '../core/session/NetWorkStore'
import { type NetworkState, watchNetwork } from '../native/network'

/**
 * Calls back when the phone stands in another network than before, or in none: what was near may be out of reach, and a
 * link that was open may be dead. `isLocal`: there may be devices around. Answers how to stop.
 */
export function watchPlace(moved: (isLocal: boolean) => void): () => void {
  let type: NetworkState['type'] | undefined
  /** Known only once the user lets the app locate the phone, and a moment after the network itself. */
  let name = ''
  const isLocal = () => type === 'wifi' || type === 'other'
  const stops = [
    watchNetwork((state) => {
      const before = type
      type = state.isConnected ? state.type : 'none'
      if (before !== undefined && before !== type) moved(isLocal())
    }),
    reaction(
      () => netWorkStore.network.currentWifiSSID,
      (next) => {
        if (name && next && next !== name) moved(isLocal())
        name = next || name
      },
      { fireImmediately: true },
    ),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}
